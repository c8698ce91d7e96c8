/*
 * Lets the player edit the session's text for automatic replies. The present text is selected at
 * the start, so typing replaces it, and only OK stores the result, even if it is empty.
 */
#include "windows/chat/auto_message_wnd.h"

#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"

void UIAutoMessageWnd::OnCreate(int, int) {
    SetCaption(MsgStr(kTextAskAutoReply));
    AddTextBox({.maxLength = 100});
    m_entry->SetText(g_session.m_chat.autoReplyText);
    m_entry->SelectAll();
}

void UIAutoMessageWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdOk) return UIFrameWnd::OnCommand(command);
    g_session.m_chat.autoReplyText = m_entry->GetText();
    Report(MsgStr(kTextAutoReplyOn), kReportColor);
    g_windowMgr.PostDelete(this);
    GetChat().TakeFocus();
}
