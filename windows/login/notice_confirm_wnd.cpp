#include "windows/login/notice_confirm_wnd.h"

#include "render/texts/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/button.h"
#include "ui/list_box.h"
#include "ui/window_mgr.h"

void UINoticeConfirmWnd::OnCreate(int width, int height) {
    AddBitmapButton(this, kIdOk, 189, 96, "유저인터페이스\\btn_ok");
    AddBitmapButton(this, kIdCancel, 234, 96, "유저인터페이스\\btn_cancel");
    m_okId = kIdOk;
    m_textViewer = NewChild<UITextViewer>(10, 22, width - 20, height - 55);
    m_textViewer->SetBackColor(GetColorChip(2, 2));
    m_textViewer->AddText(MsgStr(kTextAskAgree), 38);
}

void UINoticeConfirmWnd::OnDraw() { DrawBitmap(0, 0, "유저인터페이스\\win_msgbox.bmp"); }

// The login mode closes the window when it leaves its state.
void UINoticeConfirmWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) Ask(m_accepted);
    if (command.id == kIdCancel) Ask(kModeQuit);
}

void ShowNoticeBox(Request<void> accepted) {
    static_cast<UINoticeConfirmWnd*>(g_windowMgr.MakeWindow(kNoticeConfirmWnd))->SetAnswer(accepted);
}
