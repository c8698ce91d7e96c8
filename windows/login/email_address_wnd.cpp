#include "windows/login/email_address_wnd.h"

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"

void UIEmailAddressWnd::OnCreate(int, int) {
    const bool isBirthDate = g_serviceType == kKoreanService;
    SetCaption(MsgStr(isBirthDate ? kTextAskBirthDate : kTextAskEmail));
    AddTextBox({.maxLength = isBirthDate ? 6 : 49, .okTop = 28});
    m_entry->SetMaskChar('*');
    // There is no cancel button, but Escape has to close the window without deleting the character.
    m_cancelId = kIdCancel;
}

void UIEmailAddressWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) Ask(kLoginSetDeletionText, m_entry->GetText());
    g_windowMgr.SetModalAnswer(command.id);
}
