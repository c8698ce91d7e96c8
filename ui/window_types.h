// How a folder tells the window manager of its windows: rows that say how to make each, and where it stands.
#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <span>

#include "ui/window.h"
#include "ui/window_ids.h"

// A place on a screen of 640 x 480, and how it moves on a larger one.
struct UICoord {
    enum Rule { kFixed, kCentred, kScaled, kFromEnd };
    int value = 0;
    Rule rule = kFixed;

    int On(int screen, int reference) const {
        switch (rule) {
            case kCentred: return value + (screen - reference) / 2;
            case kScaled: return value * screen / reference;
            case kFromEnd: return screen - value;
            default: return value;
        }
    }
    bool operator==(const UICoord&) const = default;
};
constexpr UICoord Fixed(int value) { return {value, UICoord::kFixed}; }
constexpr UICoord Centred(int value) { return {value, UICoord::kCentred}; }  // as far from the middle
constexpr UICoord Scaled(int value) { return {value, UICoord::kScaled}; }
constexpr UICoord FromEnd(int value) { return {value, UICoord::kFromEnd}; }  // from the right or lower edge

struct UIWindowRect {
    int x = 0, y = 0, width = 0, height = 0;
};

// What keys and the course of the game do to a window. A row names all that hold, joined by "|".
enum UIWindowTrait : unsigned {
    kTakesEnter = 1 << 0,     // before any entry and any other window: see `keyOrder`
    kTakesArrows = 1 << 1,    // likewise
    kTakesDelete = 1 << 2,    // while nothing is typed
    kIgnoresEscape = 1 << 3,  // it belongs to the screen, or stands for something that goes on
    // No question hides it, and Escape only presses the close or cancel button that it shows.
    kAwaitsAnswer = 1 << 4,
    kStaysOnMapChange = 1 << 5,
    kIsRecorded = 1 << 6,    // a packet opened it: nothing else would bring it back in a playback
    kRecordsTexts = 1 << 7,  // what stands in its entries when Enter is pressed
    kBlocksPlayer = 1 << 8,  // while it is open he can't act in the world
};

struct WndInfoRow;

// One window. The manager makes it (constructor, `Create`, `Move`), puts it on top, gives it its layout
// record by `UseLayout` and calls `opened`. Asked again, it brings the open one to the top, shown, and calls
// `opened`.
struct UIWindowRow {
    static constexpr int kNoOwner = -1;

    int id;
    std::unique_ptr<UIWindow> (*make)();
    int width = 0, height = 0;
    UICoord x{}, y{};
    const WndInfoRow* layout = nullptr;  // where its place and size are kept, and told in place of these four
    unsigned traits = 0;                 // of `UIWindowTrait`
    UILayer layer = UILayer::Windows;
    int keyOrder = 0;      // of several open ones that take a key, the one with the lowest gets it
    int owner = kNoOwner;  // the window that it stays above, and closes with
    void (*opened)(UIWindow& window, bool isNew) = nullptr;  // what else belongs to opening it
    void (*closed)() = nullptr;                     // and to closing it; a map change closes it without
    bool (*mayOpen)() = nullptr;                    // false: `MakeWindow` gives null
    bool isLuaPlaced = false;                       // the Lua data files tell its place and size
    void (*arrange)(UIWindowRect& rect) = nullptr;  // where size or place follow from something else

    constexpr bool HasPlacement() const {
        return width != 0 || height != 0 || x != UICoord() || y != UICoord() || isLuaPlaced;
    }
};

// A folder's table. One that has a row with two places, or none, doesn't compile.
class UIWindowRows {
public:
    template <std::size_t count>
    consteval UIWindowRows(const UIWindowRow (&rows)[count]) : m_rows(rows) {
        for (const UIWindowRow& row : rows) {
            const bool hasLayout = row.layout != nullptr;
            if (hasLayout == row.HasPlacement()) throw "either the row tells place and size, or its layout";
        }
    }
    auto begin() const { return m_rows.begin(); }
    auto end() const { return m_rows.end(); }

private:
    std::span<const UIWindowRow> m_rows;
};

// For `make`: `MakeUI<UIEquipWnd>`, or with constructor arguments `MakeUI<UIEquipWnd, 1>`.
template <typename T, auto... Args>
std::unique_ptr<UIWindow> MakeUI() {
    return std::make_unique<T>(Args...);
}

// An id that stands for another window: the guild page or the messenger tab that was shown last.
struct UIWindowAlias {
    int id;
    UIWindow* (*make)();
    UIWindow* (*get)();  // null: not open
    bool (*close)();     // by `UIWindowMgr::CloseWindow`; whether one was open
};

// The saved place and size of a window, and the few numbers that some windows keep beside them. A minimised
// window has the height of its title bar.
struct WndInfo {
    int x = 0, y = 0, w = 0, h = 0;
    int expandedHeight = 0;
    std::array<int, 6> extra{};  // in the order of the row's names
    const WndInfoRow* row = nullptr;

    bool IsMinimized() const;
    void SetDefault();
    // What a file says may not fit the window or the screen: a wrong size becomes the default one, and the
    // window comes to stand wholly on the screen, where it stood as far as that goes.
    void MakeValid();

private:
    bool HasValidSize() const;
};

struct WndInfoRow {
    enum SizeRule { kExactly, kAtLeast };

    const char* name;  // the settings are this name followed by ".X", ".Y", ".W", ".H" and ".ORGHEIGHT"
    UICoord x, y;
    int w, h;                                              // the default size
    SizeRule sizeRule = kAtLeast;                          // a size is valid with `validW` x `validH`
    int validW = 0, validH = 0;                            // 0: as the default
    bool (*isSizeValid)(int width, int height) = nullptr;  // in place of the rule
    std::array<const char*, 6> extras{};                   // ".SHOW": further settings; null ends them
    std::array<int, 6> extraDefaults{};
    bool isSaved = true;  // false: kept while the program runs
};
