// What controls tell their windows, and the keys that windows get: `UIWindow::SendMsg` takes one of these
// with up to four numbers. All else that is asked of a window is a function of its class, or a request
// (ui/window_requests.h).
#pragma once

#include "ui/control_events.h"

// clang-format off
enum UIMessage : int {
    kUIEnter             = 0,
    kUIEscape            = 1,
    kUIPageUpKey         = 3,    // to every frame window
    kUIPageDownKey       = 4,
    kUICommand           = 6,    // a control was used: id, parameter; the sender is the control
    kUIScroll            = 7,    // by rows, below 0 up; gives what really moved
    kUIScrollSideways    = 8,
    kUIPageUp            = 9,
    kUIPageDown          = 10,
    kUIPageLeft          = 11,
    kUIPageRight         = 12,
    kUIResize            = 14,   // kind of handle, width, height
    kUIUp                = 18,
    kUIDown              = 19,
    kUILeft              = 20,
    kUIRight             = 21,
    kUITabChosen         = 22,   // index
    kUIDeleteCharacter   = 33,
    kUIComboBoxSelected  = 39,   // index
    kUIOpenMenu          = 49,
    kUITextButtonLeft    = 98,   // id, parameter
    kUITextButtonRight   = 99,   // id, parameter
    kUIRightCommand      = 101,  // id
};
// clang-format on
