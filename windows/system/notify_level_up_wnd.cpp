/*
 * Shows a notice as a single button and passes a click on it to LeadOn, the only part that the
 * notice for job levels replaces, to open the skill list instead of the equipment.
 */
#include "windows/system/notify_level_up_wnd.h"

#include "ui/button.h"
#include "ui/window_mgr.h"

namespace {
constexpr int kIdNotice = 136;
}

void UINotifyLevelUpWnd::OnCreate(int, int) {
    const std::string name = "유저인터페이스\\basic_interface\\lv_up";
    AddBitmapButton(this, kIdNotice, 0, 0, name + "_off.bmp", name + "_off.bmp", name + "_on.bmp");
}

void UINotifyLevelUpWnd::LeadOn() {
    UIWindow* equipment = g_windowMgr.MakeWindow(kEquipWnd);
    // Only a window that is no higher than its title bar, and so hides its content, gets this
    // command.
    if (equipment != nullptr && equipment->Height() == kTitleHeight)
        equipment->SendMsg(this, kUICommand, kIdMinimize);
}

void UINotifyJobLevelUpWnd::LeadOn() { g_windowMgr.MakeWindow(kNewSkillListWnd); }

std::intptr_t UINotifyLevelUpWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                          std::intptr_t c, std::intptr_t d) {
    if (message != kUICommand) return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    if (a == kIdNotice) LeadOn();
    return 0;
}
