/*
 * Describes the skill windows in one table and registers it with the window manager. Each row ties
 * a window id to the function that makes the window and to its size and place. The skill list
 * alone has a named layout with a size check, and functions that run when it is opened and closed.
 */
#include "windows/skills/skill_windows.h"

#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/skills/new_skill_list_wnd.h"
#include "windows/skills/select_cart_wnd.h"
#include "windows/skills/skill_describe_wnd.h"
#include "windows/skills/skill_name_change_wnd.h"
#include "windows/skills/skill_text_wnd.h"

namespace {

// Closes the notice about a new job level, because the player is looking at the skills now.
void CloseNotice(UIWindow&, bool) { g_windowMgr.CloseWindow(kNotifyJobLevelUpWnd); }
// The description is a window of its own, so it is closed along with the list whose skill it may
// be showing.
void CloseHint() { g_windowMgr.CloseWindow(kSkillDescribeWnd); }

// clang-format off
constexpr WndInfoRow kSkillListLayout{
    .name = "SKILLLISTWNDINFO", .x = Centred(360), .y = Scaled(200), .w = 280, .h = 240, .isSizeValid = UINewSkillListWnd::IsSizeValid};

// The two windows that ask for a text have the same size, because one inherits its controls from
// the other and only adds a title.
constexpr UIWindowRow kSkillWindows[] = {
    {.id = kNewSkillListWnd, .make = MakeUI<UINewSkillListWnd>, .layout = &kSkillListLayout, .opened = CloseNotice,
     .closed = CloseHint},
    {.id = kSkillDescribeWnd, .make = MakeUI<UISkillDescribeWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300)},
    {.id = kSkillNameChangeWnd, .make = MakeUI<UISkillNameChangeWnd>, .width = 280, .height = 60,
     .x = Centred(185), .y = Scaled(300)},

    // Questions that certain skills ask
    {.id = kTalkboxTrapInputWnd, .make = MakeUI<UITalkboxTrapInputWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300)},
    {.id = kGraffiStrboxWnd, .make = MakeUI<UIGraffiStrboxWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300)},
    {.id = kSelectCartWnd, .make = MakeUI<UISelectCartWnd>, .width = 372, .height = 98,
     .x = Centred(200), .y = Scaled(200)},
};
// clang-format on

}  // namespace

void RegisterSkillWindows() { g_windowMgr.RegisterWindows(kSkillWindows); }
