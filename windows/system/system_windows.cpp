/*
 * Describes the windows of the game's own menu in a table built at compile time, and passes the
 * whole table to the window manager in one call. A row connects a window's id with the function
 * that makes it, its size and its starting position.
 */
#include "windows/system/system_windows.h"

#include "ui/window_mgr.h"
#include "windows/system/detail_level_wnd.h"
#include "windows/system/esc_option_wnd.h"
#include "windows/system/hot_key_wnd.h"
#include "windows/system/option_wnd.h"
#include "windows/system/quit_wnd.h"
#include "windows/system/tip_of_the_day_wnd.h"
#include "windows/system/tool_tip_wnd.h"

namespace {

// clang-format off
constexpr WndInfoRow kDetailLayout{.name = "DETAILLEVELWNDINFO", .x = Centred(200), .y = Scaled(200), .w = 260,
                                   .h = 175, .sizeRule = WndInfoRow::kExactly};

// A row gives its size and position directly or, like the detail level window, through `layout`.
// Fields that a row leaves out keep the defaults of `UIWindowRow`. Designated initializers must
// follow the order in which the fields are declared.
constexpr UIWindowRow kSystemWindows[] = {
    {.id = kEscOptionWnd, .make = MakeUI<UIEscOptionWnd>, .width = 280, .height = 143,
     .x = Centred(185), .y = Scaled(300), .arrange = UIEscOptionWnd::Arrange},
    {.id = kQuitWnd, .make = MakeUI<UIQuitWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300), .traits = kTakesEnter, .keyOrder = 1},
    {.id = kRestartWnd, .make = MakeUI<UIRestartWnd>, .width = 280, .height = 120, .x = Centred(185), .y = Scaled(300)},
    {.id = kRebirthWnd, .make = MakeUI<UIRebirthWnd>, .width = 280, .height = 143, .x = Centred(185), .y = Scaled(300)},
    {.id = kTipOfTheDayWnd, .make = MakeUI<UITipOfTheDayWnd>, .width = 280, .height = 180,
     .x = Centred(185), .y = Scaled(140)},

    // Settings
    {.id = kOptionWnd, .make = MakeUI<UIOptionWnd>, .width = 250, .height = 60, .x = Fixed(185), .y = Fixed(300)},
    {.id = kDetailLevelWnd, .make = MakeUI<UIDetailLevelWnd>, .layout = &kDetailLayout},
    {.id = kHotKeyWnd, .make = MakeUI<UIHotKeyWnd>, .width = 440, .height = 430,
     .x = Centred(100), .y = Centred(25), .isLuaPlaced = true},

    {.id = kToolTipWnd, .make = MakeUI<UIToolTipWnd>, .width = 200, .height = 120,
     .x = Centred(220), .y = Centred(180)},
};
// clang-format on

}  // namespace

// The table has static storage duration, so pointers to its rows stay valid until the program
// ends.
void RegisterSystemWindows() { g_windowMgr.RegisterWindows(kSystemWindows); }
