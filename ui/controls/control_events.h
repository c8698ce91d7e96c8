// What controls tell the window that they are in, and the keys that windows get: each has a function of
// `UIWindow` that a window overrides.
#pragma once

// Ids of controls that many windows share.
enum UIControlId : int {
    kIdNone = 127,
    kIdOk = 128,
    kIdCancel = 129,
    kIdYes = 131,
    kIdNo = 132,
    kIdClose = 145,
    kIdMinimize = 146,
    kIdCheckBox = 157,
    kIdRadioButton = 159,
    kIdSecondButton = 213,
    kIdHover = 215,
    kIdMapMonsters = 136,  // of the world map, whose keys press them
    kIdMapNames = 163,
    kIdToggleChatRoom = 158,  // of the basic information, whose hot keys press them
    kIdCloseAll = 166,
    kIdToggleCart = 191,
};

class UIWindow;

// A control was used: a button or a word pressed, a box checked, a row chosen by two clicks.
struct UICommand {
    int id;                             // the control's
    int value = 0;                      // whether the box is checked, or the row
    const UIWindow* control = nullptr;  // none: a key, another window or a recording presses it
    int recorded[2] = {};               // what the window had recorded beside these, when that is played
};

// A list or a slider is to move, below 0 up or left.
struct UIScroll {
    int steps;
    bool byPages = false;
    bool isSideways = false;

    // The same in rows.
    int Rows(int page) const { return byPages ? steps * page : steps; }
};

enum class UIKey { Enter, Escape, Left, Up, Right, Down, PageUp, PageDown, Delete };
