/*
 * Lets the player type a password hidden behind asterisks and, on OK, closes the window and sends
 * the text with the room number that `kEnterRoomPassword` stored.
 */
#include "windows/chat/password_wnd.h"

#include "render/texts/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

void UIPasswordWnd::OnCreate(int, int) {
    SetCaption(MsgStr(kTextAskPassword));
    AddTextBox({.maxLength = 8, .width = 90, .okTop = 26});
    m_entry->SetMaskChar('*');
}

void UIPasswordWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdOk) return;
    const std::string password = m_entry->GetText();
    g_windowMgr.DeleteWindow(kPasswordWnd);
    Ask(kModeEnterRoom, m_roomId, password);
}

void UIPasswordWnd::OnRequest(RequestCall& call) {
    // The request must arrive before OK is pressed; until then the room number is 0.
    call.Answer(kEnterRoomPassword, [this](int room) { m_roomId = room; });
}
