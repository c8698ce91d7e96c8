#include "windows/login/email_address_wnd.h"

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/button.h"
#include "ui/edit_ctrl.h"
#include "ui/window_mgr.h"

void UIEmailAddressWnd::OnCreate(int width, int height) {
    m_edit = NewChild<UIEditCtrl>(15, 22, width - 77, 16);
    m_edit->SetMaxLength(49);
    m_edit->SetMaskChar('*');
    m_edit->SetBackColor(232, 232, 232);
    AddBitmapButton(this, kIdOk, width - 55, height - 28, "유저인터페이스\\btn_ok");
    m_okId = kIdOk;
    m_cancelId = kIdCancel;  // without a button: Escape deletes nothing
    g_windowMgr.SetFocusEdit(m_edit);
}

void UIEmailAddressWnd::OnDraw() {
    DrawSysBox();
    DrawString(15, 6, MsgStr(g_serviceType == 0 ? kTextAskBirthDate : kTextAskEmail));
}

void UIEmailAddressWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) Ask(kLoginDeletionText, m_edit->GetText());
    g_windowMgr.SetModalAnswer(command.id);
}
