// The events that controls and keys send to windows. Each belongs to a function of `UIWindow`, which a window
// overrides to receive the event.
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

    // Buttons of the world map. Keys press them, too.
    kIdMapMonsters = 136,
    kIdMapNames = 163,

    // Buttons of the basic information window. Hot keys press them, too.
    kIdToggleChatRoom = 158,
    kIdCloseAll = 166,
    kIdToggleCart = 191,
};

class UIWindow;

// Sent when the player uses a control: clicks a button, toggles a check box, or double-clicks a row.
struct UICommand {
    int id;
    int value = 0;  // Whether the box is checked, or the index of the row.
    // Null if the command doesn't come from a control, but from a key, another window or a recording.
    const UIWindow* control = nullptr;
    // When a window saves a command in a recording, it can add two numbers, such as the selected row. They
    // are passed here when the recording is played. Otherwise they are 0.
    int recorded[2] = {};
};

// Sent when a list has to scroll or a slider has to move. Negative `steps` go up or left.
struct UIScroll {
    int steps;
    bool byPages = false;
    bool isSideways = false;

    // Returns the distance in rows. `page` is the number of rows on a page.
    int ToRows(int page) const { return byPages ? steps * page : steps; }
};

enum class UIKey { Enter, Escape, Left, Up, Right, Down, PageUp, PageDown, Delete };
