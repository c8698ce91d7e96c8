/*
 * Describes the chat windows to the window manager, which gets the whole table in one call. A row
 * ties an id to the function that makes the window, with its size, place and traits.
 * `RegisterSocialWindows` has to run before one of these ids is asked for.
 */
#include "windows/social/social_windows.h"

#include "ui/window_mgr.h"
#include "windows/social/battle_msg_option_wnd.h"
#include "windows/social/new_chat_wnd.h"
#include "windows/social/sub_chat_his_wnd.h"

namespace {

// clang-format off
constexpr unsigned kOfTheScreen = kIgnoresEscape | kStaysOnMapChange;

// Size and place stand here and again in the window's row below; change both together.
constexpr WndInfoRow kSubChat1Layout{.name = "SUBCHATWNDST", .x = Fixed(0), .y = Scaled(200), .w = 300, .h = 95,
                                     .validW = 280, .validH = 74};
// Starts at x 300, just where the first one ends (0 + 300).
constexpr WndInfoRow kSubChat2Layout{.name = "SUBCHATWNDBT", .x = Fixed(300), .y = Scaled(200), .w = 300, .h = 95,
                                     .validW = 280, .validH = 74};

// One class serves three ids of the chat history, and only the two numbered ones have a layout.
// The fields must keep the order of their declaration, or the initializers don't compile.
constexpr UIWindowRow kRows[] = {
    // The chat window and its tabs
    {.id = kNewChatWnd, .make = MakeUI<UINewChatWnd>, .width = 600, .height = 96, .x = Fixed(0), .y = Fixed(0),
     .traits = kOfTheScreen, .opened = UINewChatWnd::OnOpened, .arrange = UINewChatWnd::Arrange},
    {.id = kSubChatHisWnd, .make = MakeUI<UISubChatHisWnd>, .width = 300, .height = 95,
     .x = Fixed(100), .y = Fixed(100), .traits = kOfTheScreen},
    {.id = kSubChatHisWnd1, .make = MakeUI<UISubChatHisWnd>, .width = 300, .height = 95,
     .x = Fixed(0), .y = Scaled(200), .layout = &kSubChat1Layout, .traits = kOfTheScreen},
    {.id = kSubChatHisWnd2, .make = MakeUI<UISubChatHisWnd>, .width = 300, .height = 95,
     .x = Fixed(300), .y = Scaled(200), .layout = &kSubChat2Layout, .traits = kOfTheScreen},
    {.id = kSubChatMiniWnd, .make = MakeUI<UISubChatMiniWnd>, .width = 64, .height = 32,
     .x = Fixed(0), .y = Fixed(0), .traits = kOfTheScreen},
    {.id = kBattleMsgOptionWnd, .make = MakeUI<UIBattleMsgOptionWnd>, .width = 280, .height = 200,
     .x = Centred(360), .y = Scaled(200)},
};
// clang-format on

}  // namespace

void RegisterSocialWindows() { g_windowMgr.RegisterWindows(kRows); }
