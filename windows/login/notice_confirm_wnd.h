// Stands before the login where a service asks the player to agree to something first. OK asks the mode
// for what `SetAnswer` names; cancel quits.
#pragma once

#include "shell/request.h"
#include "windows/question_wnd.h"

class UINoticeConfirmWnd : public UIQuestionWnd {
public:
    void SetAnswer(Request<void> accepted) { m_accepted = accepted; }
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

private:
    Request<void> m_accepted{};
};
void ShowNoticeBox(Request<void> accepted);
