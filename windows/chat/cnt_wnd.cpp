/*
 * Shows a small window with a caption, a number field and an OK button, and hands the typed number
 * to a callback. OnRequest leads a request to AskPlayer, which fills the controls and stores the
 * callback. OnCommand later calls it and closes the window.
 */
#include "windows/chat/cnt_wnd.h"

#include <algorithm>

#include "session/typed_texts.h"
#include "ui/button.h"
#include "ui/edit_ctrl.h"
#include "ui/static_ctrl.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

void UICntWnd::OnCreate(int width, int height) {
    m_number = NewChild<UIEditCtrl>(15, 22, 80, 16);
    m_number->SetMaxLength(kAmountLength);
    m_number->SetBackColor(232, 232, 232);
    m_caption = NewChild<UIStaticText>(15, 6, width - 30, 15);
    AddBitmapButton(this, kIdOk, width - 55, height - 32, "유저인터페이스\\btn_ok");
    m_okId = kIdOk;
    g_windowMgr.SetFocusEdit(m_number);
    m_number->SelectAll();
}

void UICntWnd::OnRequest(RequestCall& call) { call.Answer(kAskNumber, this, &UICntWnd::AskPlayer); }

void UICntWnd::AskPlayer(const std::string& caption, int atFirst, const Answer& answer) {
    m_caption->SetText(caption);
    m_number->SetText(std::to_string(atFirst));
    m_number->SelectAll();
    m_answer = answer;
}

void UICntWnd::OnCommand(const UICommand& command) {
    constexpr std::int64_t kMost = 999999;
    // Without a request there is no callback to call, and an amount of 1500000 is passed on as
    // 999999.
    if (command.id == kIdOk && m_answer != nullptr)
        m_answer(static_cast<int>(std::clamp<std::int64_t>(ReadAmount(m_number->GetText()), 0, kMost)));
    g_windowMgr.PostDelete(this);
}
