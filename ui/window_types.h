// How a folder tells the window manager of its windows: rows that say how to make each, and where it stands.
#pragma once

#include <array>
#include <memory>

#include "ui/window_ids.h"

class UIWindow;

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
};
constexpr UICoord Fixed(int value) { return {value, UICoord::kFixed}; }
constexpr UICoord Centred(int value) { return {value, UICoord::kCentred}; }  // as far from the middle
constexpr UICoord Scaled(int value) { return {value, UICoord::kScaled}; }
constexpr UICoord FromEnd(int value) { return {value, UICoord::kFromEnd}; }  // from the right or lower edge

struct UIWindowRect {
    int x = 0, y = 0, width = 0, height = 0;
};

// One window. The manager makes it (constructor, `Create`, `Move`), puts it on top, gives it its layout
// record by `kUISetData` and calls `opened`. Asked again, it brings the open one to the top, shown, and calls
// `opened`.
struct UIWindowRow {
    int id;
    std::unique_ptr<UIWindow> (*make)();
    int width, height;
    UICoord x, y;
    const char* layout = nullptr;                            // the name of its `WndInfo`
    void (*opened)(UIWindow& window, bool isNew) = nullptr;  // what else belongs to opening it
    void (*closed)() = nullptr;   // and to closing it by its id; a map change closes it without
    bool (*mayOpen)() = nullptr;  // false: `MakeWindow` gives null
    bool isLuaPlaced = false;     // the Lua data files tell its place and size
    void (*arrange)(UIWindowRect& rect) = nullptr;  // where size or place follow from something else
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
    bool (*close)();     // whether one was open
};

struct WndInfoRow;

// The saved place and size of a window, and the few numbers that some windows keep beside them.
struct WndInfo {
    int x = 0, y = 0, w = 0, h = 0;
    std::array<int, 6> extra{};  // in the order of the row's names
    const WndInfoRow* row = nullptr;

    bool IsValid() const;
    bool IsOnScreen() const;  // wholly
    void SetDefault();
    void MakeValid() {  // what a window does first when it gets its record
        if (!IsValid()) SetDefault();
    }
};

struct WndInfoRow {
    enum SizeRule { kExactly, kAtLeast };

    const char* name;  // the settings are this name followed by ".X", ".Y", ".W" and ".H"
    UICoord x, y;
    int w, h;                      // the default size
    SizeRule sizeRule = kAtLeast;  // a record is valid with `validW` x `validH`, wholly on the screen
    int validW = 0, validH = 0;    // 0: as the default
    bool (*isValid)(const WndInfo& info) = nullptr;  // in place of the rule
    std::array<const char*, 6> extras{};             // ".SHOW": further settings; null ends them
    std::array<int, 6> extraDefaults{};
    bool isSaved = true;  // false: kept while the program runs
};
