// Asks whether the player agrees to the warnings in the picture behind this window. It appears before
// recordings are watched, and also before the login if the client's settings ask for it. OK sends the request
// that was passed to `SetAcceptRequest`; cancel quits the program.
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
