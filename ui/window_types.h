// The rows with which each folder describes its windows to the window manager: how to create a window, where
// it appears, and how it behaves.
#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <span>

#include "ui/window.h"
#include "ui/window_ids.h"

// A position on a screen of 640 x 480, and the rule by which it changes on a larger screen.
struct UICoord {
    enum Rule { kFixed, kCentred, kScaled, kFromEnd };
    int value = 0;
    Rule rule = kFixed;

    int GetPositionOnScreen(int screen, int reference) const {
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
// Keeps the distance from the centre.
constexpr UICoord Centred(int value) { return {value, UICoord::kCentred}; }
constexpr UICoord Scaled(int value) { return {value, UICoord::kScaled}; }
// `value` is the distance from the right or lower edge.
constexpr UICoord FromEnd(int value) { return {value, UICoord::kFromEnd}; }

struct UIWindowRect {
    int x = 0, y = 0, width = 0, height = 0;
};

// How keys and events of the game treat a window. Join several traits with "|".
enum UIWindowTrait : unsigned {
    kTakesEnter = 1 << 0,   // Gets Enter before all text boxes and other windows (see `keyOrder`).
    kTakesArrows = 1 << 1,  // Gets the arrow keys before other windows (see `keyOrder`).
    kTakesDelete = 1 << 2,  // Gets the Delete key if no text box has the focus.
    // Escape doesn't close the window. For windows that are always open, such as the basic information, and
    // for those that show something that is still going on, such as the player's own shop.
    kIgnoresEscape = 1 << 3,
    // The window waits for an answer. Questions from other players don't cover it. Escape clicks its close or
    // cancel button. If the window has neither, Escape doesn't close it.
    kAwaitsAnswer = 1 << 4,
    kStaysOnMapChange = 1 << 5,
    // The window was opened by a packet. It is saved in recordings, because otherwise it would be missing
    // when the recording is played.
    kIsRecorded = 1 << 6,
    kRecordsTexts = 1 << 7,  // When the player presses Enter, the contents of the text boxes are recorded.
    kBlocksPlayer = 1 << 8,  // While the window is open, the player can't act in the world.
    // The window itself records its buttons (`SaveButtonEventToReplay`), including the one that closes it,
    // and a playback presses them again. So the window manager doesn't record the closing. The same holds for
    // windows with `kIsRecorded` or `kRecordsTexts`.
    kRecordsButtons = 1 << 9,
};

struct WndInfoRow;

// The description of one window. To open it, the manager calls the constructor, `Create`, `Move`, and
// `UseLayout` if the row has a layout, and then `opened`. If the window is already open, the manager only
// brings it to the top, shows it, and calls `opened`.
struct UIWindowRow {
    static constexpr int kNoOwner = -1;

    int id;
    std::unique_ptr<UIWindow> (*make)();
    int width = 0, height = 0;
    UICoord x{}, y{};
    // The saved position and size. With a layout, leave out the four values above.
    const WndInfoRow* layout = nullptr;
    unsigned traits = 0;  // Values of `UIWindowTrait`, joined with "|".
    UILayer layer = UILayer::Windows;
    int keyOrder = 0;      // If several open windows want a key, the one with the lowest value gets it.
    int owner = kNoOwner;  // The id of the owner. The window stays above the owner and is closed with it.
    void (*opened)(UIWindow& window, bool isNew) = nullptr;  // Called after the window was opened.
    // Called after the window was closed, but not if a change of the map has closed it.
    void (*closed)() = nullptr;
    // If this function returns false, the window isn't opened, and `MakeWindow` returns null.
    bool (*mayOpen)() = nullptr;
    bool isLuaPlaced = false;  // Whether the position and size come from the Lua data files.
    // Called before the window is created, to change its position or size.
    void (*arrange)(UIWindowRect& rect) = nullptr;

    constexpr bool RecordsButtons() const {
        return (traits & (kRecordsButtons | kIsRecorded | kRecordsTexts)) != 0;
    }
    constexpr bool HasPlacement() const {
        return width != 0 || height != 0 || x != UICoord() || y != UICoord() || isLuaPlaced;
    }
};

// The table with the windows of a folder. It doesn't compile if a row has both a position and a layout, or
// neither.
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

// Creates a window of class `T`. Use this function as `UIWindowRow::make`: `MakeUI<UIEquipWnd>`, or with
// constructor arguments `MakeUI<UIEquipWnd, 1>`.
template <typename T, auto... Args>
std::unique_ptr<UIWindow> MakeUI() {
    return std::make_unique<T>(Args...);
}

// An id that stands for another window, such as the guild page or messenger tab that was shown last.
struct UIWindowAlias {
    int id;
    UIWindow* (*make)();
    UIWindow* (*get)();  // Returns null if the window isn't open.
    bool (*close)();     // Called by `UIWindowMgr::CloseWindow`. Returns whether the window was open.
};

// The saved position and size of a window, and the few further numbers that some windows save. A minimised
// window has the height of its title bar.
struct WndInfo {
    int x = 0, y = 0, w = 0, h = 0;
    int expandedHeight = 0;
    std::array<int, 6> extra{};  // In the order of `WndInfoRow::extras`.
    const WndInfoRow* row = nullptr;

    bool IsMinimized() const;
    void SetDefault();
    // Corrects values from the settings that don't fit the window or the screen. Replaces an invalid size by
    // the default one, and moves the window completely onto the screen.
    void MakeValid();

private:
    bool HasValidSize() const;
};

struct WndInfoRow {
    enum SizeRule { kExactly, kAtLeast };

    // The names of the settings are this name with ".X", ".Y", ".W", ".H" and ".ORGHEIGHT".
    const char* name;
    UICoord x, y;
    int w, h;                      // The default size.
    SizeRule sizeRule = kAtLeast;  // Compares a size with `validW` x `validH` to check whether it is valid.
    int validW = 0, validH = 0;    // 0 stands for the default size.
    bool (*isSizeValid)(int width, int height) = nullptr;  // Replaces the rule, if it isn't null.
    std::array<const char*, 6> extras{};  // The names of further settings, such as ".SHOW". The rest is null.
    std::array<int, 6> extraDefaults{};
    bool isSaved = true;  // If false, the layout is kept only until the program ends.
};
