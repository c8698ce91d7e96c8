// The numbers by which windows and their controls talk. `UIWindow::SendMsg` takes one of these messages and
// up to four arguments, each a number or a pointer.
#pragma once

#include <cstdint>
#include <string>

// A pointer or a text as a message argument, and back. What it points to must outlive the call only.
inline std::intptr_t PtrArg(const void* pointer) { return reinterpret_cast<std::intptr_t>(pointer); }
inline std::intptr_t PtrArg(const std::string& text) { return PtrArg(text.c_str()); }
template <typename T = const char>
T* ArgPtr(std::intptr_t argument) {
    return reinterpret_cast<T*>(argument);
}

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
    kUISetNaid           = 28,   // NPC or owner id
    kUIDeleteCharacter   = 33,
    kUISetData           = 34,   // what the window is about
    kUIComboBoxSelected  = 39,   // index
    kUIOpenMenu          = 49,
    kUIRefresh           = 60,
    kUITextButtonLeft    = 98,   // id, parameter
    kUITextButtonRight   = 99,   // id, parameter
    kUIRightCommand      = 101,  // id

};

// Ids of controls that many windows share: the first argument of `kUICommand`.
enum UIControlId : int {
    kIdNone         = 127,
    kIdOk           = 128,
    kIdCancel       = 129,
    kIdYes          = 131,
    kIdNo           = 132,
    kIdClose        = 145,
    kIdMinimize     = 146,
    kIdCheckBox     = 157,
    kIdRadioButton  = 159,
    kIdSecondButton = 213,
    kIdHover        = 215,
};
// clang-format on
