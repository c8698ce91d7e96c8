/*
 * Describes the chat windows as rows of a constant table and hands them to the window manager. A
 * row names the id and the function that makes the window, and adds traits, checks or hooks where
 * they are needed. Size and position stand either in the row itself or in a separate layout that
 * the row points to. `RegisterChatWindows` has to run before one of these windows is opened by its
 * id, and it also puts the state of the chat back to its initial values.
 */
#include "windows/chat/chat_windows.h"

#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/chat/auto_message_wnd.h"
#include "windows/chat/ban_minutes_wnd.h"
#include "windows/chat/battle_msg_option_wnd.h"
#include "windows/chat/chat_room_make_wnd.h"
#include "windows/chat/chat_room_wnd.h"
#include "windows/chat/command_list_wnd.h"
#include "windows/chat/emotion_list_wnd.h"
#include "windows/chat/emotion_wnd.h"
#include "windows/chat/new_chat_wnd.h"
#include "windows/chat/password_wnd.h"
#include "windows/chat/players_chat.h"
#include "windows/chat/prohibit_list_wnd.h"
#include "windows/chat/sub_chat_his_wnd.h"
#include "windows/chat/whisper_wnd.h"

namespace {

// clang-format off
constexpr unsigned kAlwaysOpen = kIgnoresEscape | kStaysOnMapChange;

// The two windows stand side by side at the same height: this one takes x from 0 to 299, and the
// second begins at 300. The table stores the addresses of the layouts, so they have to be
// constants that outlive it.
constexpr WndInfoRow kSubChat1Layout{.name = "SUBCHATWNDST", .x = Fixed(0), .y = Scaled(200), .w = 300, .h = 95,
                                     .validW = 280, .validH = 74};
constexpr WndInfoRow kSubChat2Layout{.name = "SUBCHATWNDBT", .x = Fixed(300), .y = Scaled(200), .w = 300, .h = 95,
                                     .validW = 280, .validH = 74};

constexpr WndInfoRow kWhisperLayout{.name = "WHISPERWNDINFO", .x = Fixed(20), .y = Scaled(160), .w = 280, .h = 120};
// `UIChatRoomWnd::OnCreate` passes the same 280 and 120 to `AddResizer`, so change the numbers in
// both places.
constexpr WndInfoRow kRoomLayout{.name = "CHATROOMWNDINFO", .x = Fixed(500), .y = Fixed(180), .w = 280, .h = 120};
// Both emotion windows set `kExactly`. The other layouts keep the default rule of `WndInfoRow`.
constexpr WndInfoRow kEmotionsLayout{.name = "EMOTIONWNDINFO", .x = Centred(185), .y = Scaled(200), .w = 375, .h = 260,
                                     .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kEmotionListLayout{.name = "EMOTIONLISTWNDINFO", .x = Centred(185), .y = Scaled(100), .w = 246,
                                        .h = 330, .sizeRule = WndInfoRow::kExactly};

// `UISubChatHisWnd` appears under three ids. The first is the one that `OpenFloatingTab` uses for
// each floating tab, with a position of its own. The 96 of the chat window equals its height at
// level 1, 24 + 16 + 42 + 14, but `Arrange` replaces it by the height for the saved level. Only
// the form that opens a room has a `mayOpen` check, while the form that changes one names the room
// window as its owner. `kIsRecorded` stands at the room window, which implements the two replay
// methods.
constexpr UIWindowRow kChatWindows[] = {
    // The chat window and its tabs
    {.id = kNewChatWnd, .make = MakeUI<UINewChatWnd>, .width = 600, .height = 96, .x = Fixed(0), .y = Fixed(0),
     .traits = kAlwaysOpen, .opened = UINewChatWnd::OnOpened, .arrange = UINewChatWnd::Arrange},
    {.id = kSubChatHisWnd, .make = MakeUI<UISubChatHisWnd>, .width = 300, .height = 95,
     .x = Fixed(100), .y = Fixed(100), .traits = kAlwaysOpen},
    {.id = kSubChatHisWnd1, .make = MakeUI<UISubChatHisWnd>, .layout = &kSubChat1Layout, .traits = kAlwaysOpen},
    {.id = kSubChatHisWnd2, .make = MakeUI<UISubChatHisWnd>, .layout = &kSubChat2Layout, .traits = kAlwaysOpen},
    {.id = kSubChatMiniWnd, .make = MakeUI<UISubChatMiniWnd>, .width = 64, .height = 32,
     .x = Fixed(0), .y = Fixed(0), .traits = kAlwaysOpen},
    {.id = kBattleMsgOptionWnd, .make = MakeUI<UIBattleMsgOptionWnd>, .width = 280, .height = 200,
     .x = Centred(360), .y = Scaled(200)},

    // Whispers and chat rooms
    {.id = kWhisperWnd, .make = MakeUI<UIWhisperWnd>, .layout = &kWhisperLayout},
    {.id = kChatRoomMakeWnd, .make = MakeUI<UIChatRoomMakeWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300), .mayOpen = UIChatRoomMakeWnd::MayOpen},
    {.id = kChatRoomChangeWnd, .make = MakeUI<UIChatRoomChangeWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300), .owner = kChatRoomWnd},
    {.id = kChatRoomWnd, .make = MakeUI<UIChatRoomWnd>, .layout = &kRoomLayout, .traits = kIsRecorded},
    {.id = kPasswordWnd, .make = MakeUI<UIPasswordWnd>, .width = 176, .height = 46, .x = Centred(200), .y = Scaled(200)},

    // Shortcuts, emotions and commands
    {.id = kEmotionWnd, .make = MakeUI<UIEmotionWnd>, .layout = &kEmotionsLayout},
    {.id = kEmotionListWnd, .make = MakeUI<UIEmotionListWnd>, .layout = &kEmotionListLayout},
    {.id = kCommandListWnd, .make = MakeUI<UICommandListWnd>, .width = 250, .height = 200,
     .x = Centred(380), .y = Scaled(200)},

    // Automatic replies and chat bans
    {.id = kAutoMessageWnd, .make = MakeUI<UIAutoMessageWnd>, .width = 280, .height = 48,
     .x = Centred(185), .y = Centred(180)},
    {.id = kProhibitListWnd, .make = MakeUI<UIProhibitListWnd>, .width = 500, .height = 360,
     .x = Centred(100), .y = Scaled(100)},
    {.id = kBanMinutesWnd, .make = MakeUI<UIBanMinutesWnd>, .width = 182, .height = 46, .x = Centred(200), .y = Scaled(200)},
};
// clang-format on

}  // namespace

void RegisterChatWindows() {
    g_windowMgr.RegisterWindows(kChatWindows);
    // Assigning a new value clears what an earlier session left behind, but the object stays at
    // its address, so a pointer that `SetChat` received before remains valid.
    g_playersChat = {};
    SetChat(&g_playersChat);
}
