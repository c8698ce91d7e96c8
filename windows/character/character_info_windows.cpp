#include "windows/character/character_info_windows.h"

#include "replay/replay_mgr.h"
#include "ui/snap.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/character/basic_info_wnd.h"
#include "windows/character/buttons_of_basic_wnd.h"
#include "windows/character/notify_level_up_wnd.h"
#include "windows/character/shortcut_wnd.h"
#include "windows/character/status_wnd.h"

namespace {

// Makes this window the leader, so that windows that touch it are dragged together with it. While a recording
// is played, the window is visible only if the recording contains the basic information.
void OnBasicInfoOpened(UIWindow& window, bool) {
    g_snapMgr.SetLeader(&window);
    if (!GetReplayMgr().IsInPlayback()) return;
    const bool isShown = GetReplayMgr().HasOption(kReplayBasicInfo);
    window.SetShow(isShown);
    if (UIWindow* buttons = g_windowMgr.GetWindow(kButtonsOfBasicWnd)) buttons->SetShow(isShown);
}

// A player who looks at the stats doesn't need the notice of the new level any more.
void CloseLevelNotice(UIWindow&, bool) { g_windowMgr.CloseWindow(kNotifyLevelUpWnd); }

bool IsBasicInfoSize(int width, int height) {
    return width == 220 &&
           (height == UIBasicInfoWnd::kCompactHeight || height == UIBasicInfoWnd::kExpandedHeight);
}
bool IsBarsSize(int width, int height) {
    constexpr int kBar = UISlotBarWnd::kRowHeight;
    return width == 280 && height >= kBar && height <= UIShortCutWnd::kMaxBars * kBar;
}

// clang-format off
constexpr WndInfoRow kBasicInfoLayout{
    .name = "BASICINFOWNDINFO", .x = {}, .y = {}, .w = 220, .h = UIBasicInfoWnd::kExpandedHeight, .isSizeValid = IsBasicInfoSize};
constexpr WndInfoRow kStatusLayout{
    .name = "STATUSWNDINFO", .x = Centred(185), .y = Scaled(300), .w = 280, .h = 103, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kShortCutLayout{
    .name = "SHORTCUTWNDINFO", .x = Fixed(185), .y = Fixed(300), .w = 280, .h = 33, .isSizeValid = IsBarsSize};
constexpr WndInfoRow kQuikSlotLayout{
    .name = "QUIKSLOTWNDINFO", .x = FromEnd(124), .y = {}, .w = 77, .h = 34, .sizeRule = WndInfoRow::kExactly};

constexpr UIWindowRow kCharacterInfoWindows[] = {
    {.id = kBasicInfoWnd, .make = MakeUI<UIBasicInfoWnd>, .layout = &kBasicInfoLayout, .traits = kIgnoresEscape,
     .opened = OnBasicInfoOpened},
    {.id = kButtonsOfBasicWnd, .make = MakeUI<UIButtonsOfBasicWnd>, .width = 220, .height = 34,
     .x = Fixed(0), .y = Fixed(134), .traits = kIgnoresEscape, .owner = kBasicInfoWnd, .isLuaPlaced = true},
    {.id = kStatusWnd, .make = MakeUI<UIStatusWnd>, .layout = &kStatusLayout, .opened = CloseLevelNotice},
    {.id = kShortCutWnd, .make = MakeUI<UIShortCutWnd>, .layout = &kShortCutLayout, .traits = kIgnoresEscape},
    {.id = kQuickSlotWnd, .make = MakeUI<UIQuikSlotWnd>, .layout = &kQuikSlotLayout, .traits = kIgnoresEscape},

    // Notices in the corners of the screen
    {.id = kNotifyLevelUpWnd, .make = MakeUI<UINotifyLevelUpWnd>, .width = 43, .height = 43,
     .x = FromEnd(43), .y = FromEnd(43), .traits = kIgnoresEscape, .arrange = MoveBesideNotice<kNotifyQuestWnd>},
    {.id = kNotifyJobLevelUpWnd, .make = MakeUI<UINotifyJobLevelUpWnd>, .width = 43, .height = 43,
     .x = Fixed(0), .y = FromEnd(43), .traits = kIgnoresEscape, .owner = kNewChatWnd},
};
// clang-format on

}  // namespace

void RegisterCharacterInfoWindows() { g_windowMgr.RegisterWindows(kCharacterInfoWindows); }
