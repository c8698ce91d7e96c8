/*
 * Builds a small dialog that closes on OK and on cancel.
 */
#include "windows/system/tool_tip_wnd.h"

#include "ui/controls/list_box.h"
#include "ui/window_mgr.h"

void UIToolTipWnd::OnCreate(int width, int height) {
    const bool isSmall = width < 44 || height < 90;
    // At 44 by 90, both formulas give exactly 20 by 30. If either dimension is smaller, the list
    // gets this fixed size.
    auto* list = NewChild<UIListBox>(12, 22, isSmall ? 20 : width - 24, isSmall ? 30 : height - 60);
    list->SetId(kIdOk);
    for (const char* line : {"__________", "**********"}) list->AddItem(line);
    AddBarButton(kIdOk, 91, "btn_ok");
    AddBarButton(kIdCancel, 46, "btn_cancel");
}

void UIToolTipWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk || command.id == kIdCancel)
        g_windowMgr.PostDelete(this);
    else
        UIFrameWnd::OnCommand(command);
}
