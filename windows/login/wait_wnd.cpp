/*
 * Shows a text while the login waits, and passes a click on the cancel button on as
 * `kLoginCancelWaiting`. Other code can replace the text through the request `kShowWaiting`, which
 * `OnRequest` forwards to `Show`.
 */
#include "windows/login/wait_wnd.h"

#include "render/texts/msg_strings.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/list_box.h"
#include "ui/window_requests.h"

namespace {
constexpr int kBytesPerLine = 38;
}

void UIWaitWnd::OnRequest(RequestCall& call) { call.Answer(kShowWaiting, this, &UIWaitWnd::Show); }

void UIWaitWnd::Show(const std::string& text, bool canGiveUp) {
    // The viewer adds to its contents, so the previous text has to be removed first.
    m_text->ClearItems();
    m_text->AddText(text, kBytesPerLine);
    if (canGiveUp) m_cancelButton->Move(m_cancelButton->X(), m_height - m_cancelButton->Height() - 5);
}

void UIWaitWnd::OnCreate(int width, int height) {
    m_cancelButton = AddBitmapButton(this, kIdCancel, 0, 0, "유저인터페이스\\btn_cancel");
    m_cancelButton->Move((width - m_cancelButton->Width()) / 2, 50);
    // The text covers the cancel button, until `Show` moves the button below it.
    m_text = NewChild<UITextViewer>(10, 22, width - 20, height - 55);
    m_text->SetBackColor(GetColorChip(2, 2));
    // `Show` uses both child windows, so this default text can be set only after they have been
    // created.
    Show(MsgStr(kTextPleaseWait), false);
}

void UIWaitWnd::OnDraw() { DrawBitmap(0, 0, "유저인터페이스\\win_msgbox.bmp"); }

void UIWaitWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdCancel) Ask(kLoginCancelWaiting);
}
