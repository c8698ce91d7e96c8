/*
 * Asks for a line of text and passes it to the virtual `SubmitReason` when the player presses OK.
 * The base window uses it to leave the guild. The derived window replaces the prompt and the
 * request, and needs `SetTarget` before OK is pressed, because it sends the member's key along
 * with the reason.
 */
#include "windows/guild/guild_reason_wnds.h"

#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

void UIGuildLeaveReasonDescWnd::OnCreate(int width, int height) {
    m_reason = NewChild<UIEditCtrl>(15, 22, width - 32, 16);
    m_reason->SetMaxLength(kReasonBytes - 1, AddCharsetCode);
    m_reason->SetBackColor(Rgb(232, 232, 232));
    AddBitmapButton(this, kIdOk, width - 101, height - 32, "유저인터페이스\\btn_ok");
    AddBitmapButton(this, kIdCancel, width - 55, height - 32, "유저인터페이스\\btn_cancel");
    m_okId = kIdOk;
    m_cancelId = kIdCancel;
    g_windowMgr.Focus().Set(m_reason);
}

void UIGuildLeaveReasonDescWnd::OnDraw() {
    DrawSysBox();
    DrawStringInWidth(15, 6, m_width - 30, MsgStr(GetPrompt()));
}

void UIGuildLeaveReasonDescWnd::SubmitReason(const std::string& reason) { Ask(kModeLeaveGuild, reason); }

void UIGuildLeaveReasonDescWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdOk && command.id != kIdCancel) return UIFrameWnd::OnCommand(command);
    const std::string reason = m_reason->GetText();
    // The window still exists until the next input is processed, so it can be used below.
    g_windowMgr.PostDelete(this);
    // Both buttons close the window, but Cancel discards the text. An empty reason is submitted
    // like any other.
    if (command.id == kIdOk) SubmitReason(reason);
}

void UIGuildBanReasonDescWnd::SubmitReason(const std::string& reason) {
    Ask(kModeExpelFromGuild, m_target, reason);
}
