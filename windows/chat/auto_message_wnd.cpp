#include "windows/chat/auto_message_wnd.h"

#include "render/texts/msg_strings.h"
#include "session/chat_state.h"
#include "session/session.h"
#include "ui/button.h"
#include "ui/chat.h"
#include "ui/edit_ctrl.h"
#include "ui/window_mgr.h"

void UIAutoMessageWnd::OnCreate(int width, int height) {
    m_text = NewChild<UIEditCtrl>(15, 22, width - 77, 16);
    m_text->SetMaxLength(100);
    m_text->SetBackColor(232, 232, 232);
    m_text->SetText(g_session.m_chat.autoReplyText);
    AddBitmapButton(this, kIdOk, width - 55, height - 32, "유저인터페이스\\btn_ok");
    m_okId = kIdOk;
    g_windowMgr.SetFocusEdit(m_text);
    m_text->SelectAll();
}

void UIAutoMessageWnd::OnDraw() {
    DrawSysBox();
    DrawString(15, 6, MsgStr(kTextAskAutoReply));
}

void UIAutoMessageWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdOk) return UIFrameWnd::OnCommand(command);
    g_session.m_chat.autoReplyText = m_text->GetText();
    GetChat().AddLine(MsgStr(kTextAutoReplyOn), kReportColor);
    g_windowMgr.PostDelete(this);
    GetChat().TakeFocus();
}
