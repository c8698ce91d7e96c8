// A question that the player has to answer before the login or before watching recordings: whether they agree
// to the notice behind this window. OK sends the request that was passed to `SetAcceptRequest`; cancel quits
// the program.
#pragma once

#include "shell/request.h"
#include "windows/question_wnd.h"

class UINoticeConfirmWnd : public UIQuestionWnd {
public:
    void SetAcceptRequest(Request<void> accepted) { m_accepted = accepted; }
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

private:
    Request<void> m_accepted{};
};
void ShowNoticeBox(Request<void> accepted);
