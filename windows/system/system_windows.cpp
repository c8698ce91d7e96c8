#include "windows/system/system_windows.h"

#include "session/quest_state.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "windows/system/buttons_of_basic_wnd.h"
#include "windows/system/detail_level_wnd.h"
#include "windows/system/esc_option_wnd.h"
#include "windows/system/hot_key_wnd.h"
#include "windows/system/memorial_dun_wnd.h"
#include "windows/system/minimap_zoom_wnd.h"
#include "windows/system/notify_level_up_wnd.h"
#include "windows/system/option_wnd.h"
#include "windows/system/tip_of_the_day_wnd.h"
#include "windows/system/tool_tip_wnd.h"
#include "windows/system/vo_map_wnd.h"

namespace {

// A map change closes the dungeon's window without a word, and opens it again.
void NoteDungeonShown(UIWindow&, bool) { g_session.m_memorialDungeon.isShown = true; }
void NoteDungeonClosed() { g_session.m_memorialDungeon.isShown = false; }

// clang-format off
constexpr WndInfoRow kDetailLayout{.name = "DETAILLEVELWNDINFO", .x = Centred(200), .y = Scaled(200), .w = 260,
                                   .h = 175, .sizeRule = WndInfoRow::kExactly};

constexpr UIWindowRow kRows[] = {
    {.id = kEscOptionWnd, .make = MakeUI<UIEscOptionWnd>, .width = 280, .height = 143,
     .x = Centred(185), .y = Scaled(300), .arrange = UIEscOptionWnd::Arrange},
    {.id = kButtonsOfBasicWnd, .make = MakeUI<UIButtonsOfBasicWnd>, .width = 220, .height = 34,
     .x = Fixed(0), .y = Fixed(134), .traits = kIgnoresEscape, .owner = kBasicInfoWnd, .isLuaPlaced = true},
    {.id = kTipOfTheDayWnd, .make = MakeUI<UITipOfTheDayWnd>, .width = 280, .height = 180,
     .x = Centred(185), .y = Scaled(140)},
    {.id = kVoMapWnd, .make = MakeUI<UIVoMapWnd>, .width = 640, .height = 480,
     .x = Fixed(0), .y = Fixed(0), .arrange = UIVoMapWnd::Arrange},
    {.id = kMemorialDunWnd, .make = MakeUI<UIMemorialDunWnd>, .width = 200, .height = 150,
     .x = Fixed(0), .y = Fixed(310), .opened = NoteDungeonShown, .closed = NoteDungeonClosed,
     .mayOpen = UIMemorialDunWnd::HasDungeon, .arrange = UIMemorialDunWnd::Arrange},

    // Settings
    {.id = kOptionWnd, .make = MakeUI<UIOptionWnd>, .width = 250, .height = 60, .x = Fixed(185), .y = Fixed(300)},
    {.id = kDetailLevelWnd, .make = MakeUI<UIDetailLevelWnd>, .width = 260, .height = 175,
     .x = Centred(200), .y = Scaled(200), .layout = &kDetailLayout},
    {.id = kHotKeyWnd, .make = MakeUI<UIHotKeyWnd>, .width = 440, .height = 430,
     .x = Centred(100), .y = Centred(25), .isLuaPlaced = true},

    // In the corners of the screen
    {.id = kMinimapZoomWnd, .make = MakeUI<UIMinimapZoomWnd>, .width = 12, .height = 24,
     .x = FromEnd(29), .y = Fixed(17), .traits = kIgnoresEscape},
    {.id = kNotifyLevelUpWnd, .make = MakeUI<UINotifyLevelUpWnd>, .width = 43, .height = 43,
     .x = FromEnd(43), .y = FromEnd(43), .traits = kIgnoresEscape, .arrange = StandBeside<kNotifyQuestWnd>},
    {.id = kNotifyJobLevelUpWnd, .make = MakeUI<UINotifyJobLevelUpWnd>, .width = 43, .height = 43,
     .x = Fixed(0), .y = FromEnd(43), .traits = kIgnoresEscape, .owner = kNewChatWnd},

    {.id = kToolTipWnd, .make = MakeUI<UIToolTipWnd>, .width = 200, .height = 120,
     .x = Centred(220), .y = Centred(180)},
};
// clang-format on

}  // namespace

void RegisterSystemWindows() { g_windowMgr.RegisterWindows(kRows); }
