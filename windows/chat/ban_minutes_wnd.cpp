/*
 * Reads a number of minutes and sends it through a request that the caller supplies. `AskPlayer`
 * has to store that request first, or OK only closes the window.
 */
#include "windows/chat/ban_minutes_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/chat/typed_texts.h"
#include "shell/mode_mgr.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

void UIBanMinutesWnd::OnCreate(int, int) {
    AddTextBox({.maxLength = kMaxAmountLength, .width = 80});
    m_entry->EnableAmountMode();
}

void UIBanMinutesWnd::OnRequest(RequestCall& call) {
    call.Answer(kEnterBanMinutes, this, &UIBanMinutesWnd::AskPlayer);
}

void UIBanMinutesWnd::AskPlayer(TextId caption, Request<void, int> request) {
    SetCaption(MsgStr(caption));
    m_entry->SetText("1");
    m_entry->SelectAll();
    m_request = request;
}

void UIBanMinutesWnd::OnCommand(const UICommand& command) {
    constexpr std::int64_t kMost = 999999;
    // The limits are applied in 64 bits before the cast, so an amount of 5000000 becomes 999999
    // and fits an `int`.
    if (command.id == kIdOk && m_request)
        Ask(*m_request,
            static_cast<int>(std::clamp<std::int64_t>(ParseAmount(m_entry->GetText()), 0, kMost)));
    g_windowMgr.PostDelete(this);
}
