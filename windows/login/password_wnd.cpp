/*
 * Asks for a password of at most eight characters and passes it to the mode together with the
 * number of the room to enter. That number arrives separately, through `OnRequest`, and has to be
 * there before the player confirms. Otherwise the request names room 0.
 */
#include "windows/login/password_wnd.h"

#include "render/texts/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/button.h"
#include "ui/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/static_ctrl.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

void UIPasswordWnd::OnCreate(int width, int height) {
    m_edit = NewChild<UIEditCtrl>(15, 22, 90, 16);
    m_edit->SetMaxLength(8);
    m_edit->SetMaskChar('*');
    m_edit->SetBackColor(232, 232, 232);
    NewChild<UIStaticText>(15, 6, width - 30, 15)->SetText(MsgStr(kTextAskPassword));
    AddBitmapButton(this, kIdOk, width - 55, height - 26, "유저인터페이스\\btn_ok");
    m_okId = kIdOk;
    g_windowMgr.SetFocusEdit(m_edit);
}

void UIPasswordWnd::OnDraw() { DrawSysBox(); }

void UIPasswordWnd::OnCommand(const UICommand& command) {
    // The password is sent only on OK; this window ignores every other command.
    if (command.id != kIdOk) return;
    const std::string password = m_edit->GetText();
    g_windowMgr.DeleteWindow(kPasswordWnd);
    Ask(kModeEnterRoom, m_roomId, password);
}

void UIPasswordWnd::OnRequest(RequestCall& call) {
    call.Answer(kAskPasswordOf, [this](int room) { m_roomId = room; });
}
