/*
 * Registers the windows for basic information, stats, shortcuts and skills through one table. The
 * rows hold a maker, a size and a place, and some point to a layout that also says which sizes are
 * valid. Hooks in the rows tie the windows to others: opening the stats or the skill list closes
 * the matching notice, and closing the skill list closes the skill description.
 */
#include "windows/character/sheet_windows.h"

#include "replay/replay_mgr.h"
#include "ui/snap.h"
#include "ui/window_mgr.h"
#include "windows/character/basic_info_wnd.h"
#include "windows/character/new_skill_list_wnd.h"
#include "windows/character/shortcut_wnd.h"
#include "windows/character/skill_describe_wnd.h"
#include "windows/character/skill_name_change_wnd.h"
#include "windows/character/status_wnd.h"

namespace {

// What touches it moves along with it. A playback shows it if the recording holds it.
void LeadWindows(UIWindow& window, bool) {
    // This comes before the check for a playback, because the window is the leader in normal play,
    // too.
    g_snapMgr.SetLeader(&window);
    if (!GetReplayMgr().IsPlaying()) return;
    const bool isShown = GetReplayMgr().HasOption(kReplayBasicInfo);
    window.SetShow(isShown);
    // The buttons are shown or hidden together with the basic information, but their window may
    // not be open.
    if (UIWindow* buttons = g_windowMgr.GetWindow(kButtonsOfBasicWnd)) buttons->SetShow(isShown);
}

// The notice of a new level is seen to.
void CloseLevelNotice(UIWindow&, bool) { g_windowMgr.CloseWindow(kNotifyLevelUpWnd); }
// A click on this notice opens the skill list, so the hook also removes the notice that was
// clicked.
void CloseJobLevelNotice(UIWindow&, bool) { g_windowMgr.CloseWindow(kNotifyJobLevelUpWnd); }
// Without this, a description could stay on the screen after the skill list is gone.
void CloseHint() { g_windowMgr.CloseWindow(kSkillDescribeWnd); }

// The window is either compact or expanded, so no height between the two is valid.
bool IsBasicInfoSize(int width, int height) {
    return width == 220 &&
           (height == UIBasicInfoWnd::kCompactHeight || height == UIBasicInfoWnd::kExpandedHeight);
}
// Accepts one row up to four, the value of kMaxBars, including heights between whole rows.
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

constexpr WndInfoRow kSkillListLayout{
    .name = "SKILLLISTWNDINFO", .x = Centred(360), .y = Scaled(200), .w = 280, .h = 240, .isSizeValid = UINewSkillListWnd::IsSizeValid};

// A window's size and place are repeated in its layout, so keep both the same. The last two
// windows have no layout.
constexpr UIWindowRow kRows[] = {
    {.id = kBasicInfoWnd, .make = MakeUI<UIBasicInfoWnd>, .width = 220, .height = UIBasicInfoWnd::kExpandedHeight,
     .x = {}, .y = {}, .layout = &kBasicInfoLayout, .traits = kIgnoresEscape, .opened = LeadWindows},
    {.id = kStatusWnd, .make = MakeUI<UIStatusWnd>, .width = 280, .height = 103,
     .x = Centred(185), .y = Scaled(300), .layout = &kStatusLayout, .opened = CloseLevelNotice},
    {.id = kShortCutWnd, .make = MakeUI<UIShortCutWnd>, .width = 280, .height = 33,
     .x = Fixed(185), .y = Fixed(300), .layout = &kShortCutLayout, .traits = kIgnoresEscape},
    {.id = kQuickSlotWnd, .make = MakeUI<UIQuikSlotWnd>, .width = 77, .height = 34,
     .x = FromEnd(124), .y = {}, .layout = &kQuikSlotLayout, .traits = kIgnoresEscape, .isLuaPlaced = true},
    {.id = kNewSkillListWnd, .make = MakeUI<UINewSkillListWnd>, .width = 280, .height = 240,
     .x = Centred(360), .y = Scaled(200), .layout = &kSkillListLayout, .opened = CloseJobLevelNotice, .closed = CloseHint},
    {.id = kSkillDescribeWnd, .make = MakeUI<UISkillDescribeWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300)},
    {.id = kSkillNameChangeWnd, .make = MakeUI<UISkillNameChangeWnd>, .width = 280, .height = 60,
     .x = Centred(185), .y = Scaled(300)},
};
// clang-format on

}  // namespace

void RegisterSheetWindows() { g_windowMgr.RegisterWindows(kRows); }
