#include "windows/character/notify_level_up_wnd.h"

#include "ui/controls/button.h"
#include "ui/window_mgr.h"

void UINotifyLevelUpWnd::OnCreate(int, int) {
    const std::string name = "유저인터페이스\\basic_interface\\lv_up";
    AddBitmapButton(this, kIdNotice, 0, 0, name + "_off.bmp", name + "_off.bmp", name + "_on.bmp");
}

void UINotifyLevelUpWnd::OpenRelatedWindow() {
    auto* const equipment = g_windowMgr.MakeWindow<UIFrameWnd>(kEquipWnd);
    // Open the status window before the equipment window expands. It is attached to the lower edge of the
    // equipment window, but only an open window moves down with this edge.
    g_windowMgr.MakeWindow(kStatusWnd);
    if (equipment != nullptr && equipment->IsMinimized()) equipment->ToggleMinimized();
}

void UINotifyJobLevelUpWnd::OpenRelatedWindow() { g_windowMgr.MakeWindow(kNewSkillListWnd); }

void UINotifyLevelUpWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdNotice) OpenRelatedWindow();
}
