// The numbers by which windows and their controls talk. `UIWindow::SendMsg` takes one of these messages and
// up to four arguments, each a number or a pointer.
#pragma once

#include <cstdint>
#include <span>
#include <string>

// A pointer or a text as a message argument, and back. What it points to must outlive the call only.
inline std::intptr_t PtrArg(const void* pointer) { return reinterpret_cast<std::intptr_t>(pointer); }
inline std::intptr_t PtrArg(const std::string& text) { return PtrArg(text.c_str()); }
template <typename T = const char>
T* ArgPtr(std::intptr_t argument) {
    return reinterpret_cast<T*>(argument);
}
inline std::span<const std::uint8_t> ArgBytes(std::intptr_t bytes, std::intptr_t length) {
    return {ArgPtr<const std::uint8_t>(bytes), static_cast<std::size_t>(length)};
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
    kUISetState          = 13,   // radio button, slot picture, tab; a dialog's purpose
    kUIResize            = 14,   // kind of handle, width, height
    kUISetPercent        = 17,
    kUIUp                = 18,
    kUIDown              = 19,
    kUILeft              = 20,
    kUIRight             = 21,
    kUITabChosen         = 22,   // index
    kUIRefreshItem       = 23,   // read the session's lists anew
    kUIShowItem          = 24,   // const ItemInfo*
    kUINextButton        = 25,
    kUIAddLine           = 26,   // text, NPC, width
    kUIAddMenuText       = 27,
    kUISetNaid           = 28,   // NPC or owner id
    kUIAddText           = 29,   // text, width in bytes, whether to honour line ends
    kUIAddEntry          = 31,   // text
    kUIDropNextButton    = 32,
    kUIDeleteCharacter   = 33,
    kUISetData           = 34,   // what the window is about
    kUISetValues         = 35,
    kUISetMode           = 36,
    kUIComboBoxSelected  = 39,   // index
    kUISelect            = 40,   // index
    kUIUseSlot           = 41,   // column, bar
    kUISetRoomId         = 47,
    kUIMenuChosen        = 48,   // from a menu of pictures: entry, what it is about
    kUIOpenMenu          = 49,
    kUISetPartner        = 50,
    kUITakeFocus         = 54,
    kUIInviteParty       = 56,
    kUIUseSkill          = 58,
    kUISetWarpCode       = 59,
    kUIRefresh           = 60,
    kUIDescribe          = 61,   // skill or quest id
    kUISetCardPicture    = 62,
    kUICloseButton       = 63,
    kUICompareItem       = 64,
    kUISetRecord         = 68,
    kUISelectPage        = 69,
    kUIInviteGuild       = 73,
    kUIInviteAlliance    = 74,
    kUIClear             = 75,
    kUISetIdentified     = 76,
    kUISetCardIndex      = 77,
    kUISetPicture        = 78,
    kUISetMonster        = 79,
    kUISetAnswer         = 80,   // the mode message that OK posts
    kUISetNumber         = 81,
    kUISetOwner          = 83,   // id of the window that gets the choice
    kUIAddButton         = 85,
    kUIRemoveButton      = 86,
    kUIShowCancel        = 88,
    kUIShowExit          = 89,
    kUIInviteMarriage    = 90,
    kUIInviteAdoption    = 91,
    kUIBookPage          = 92,
    kUIBookText          = 93,
    kUIBookTitle         = 94,
    kUIInviteFriend      = 95,
    kUITextButtonLeft    = 98,   // id, parameter
    kUITextButtonRight   = 99,   // id, parameter
    kUIRightCommand      = 101,  // id
    kUISetMenuId         = 102,
    kUIComposeMail       = 103,
    kUIAttachRefused     = 104,
    kUIBookClose         = 114,
    kUIRestoreReplay     = 123,  // bytes, length
    kUISeek              = 125,

    kUIToggleButtonBar   = 1004,  // of the basic information
    kUILayoutBasicInfo   = 1005,  // in its current layout: a level changed
    kUIAcceptsBooking    = 1006,  // const PartyBookingEntry*: whether it passes the search

    // From the game mode.
    kUITakeOverJobs      = 1008,  // the party booking's: its job boxes into the session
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
