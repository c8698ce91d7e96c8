#include "windows/login/notice_confirm_wnd.h"

#include "render/texts/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/controls/list_box.h"
#include "ui/window_mgr.h"

void UINoticeConfirmWnd::OnCreate(int width, int height) {
    UIQuestionWnd::OnCreate(width, height);
    m_question->SetBackColor(GetColorChip(2, 2));
    m_question->AddText(MsgStr(kTextAskAgree), 38);
}

// Doesn't close the window. The login mode does that when it changes its state.
void UINoticeConfirmWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) Ask(m_accepted);
    if (command.id == kIdCancel) Ask(kModeQuit);
}

void ShowNoticeBox(Request<void> accepted) {
    g_windowMgr.MakeWindow<UINoticeConfirmWnd>(kNoticeConfirmWnd)->SetAcceptRequest(accepted);
}
