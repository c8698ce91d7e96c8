// Stands before the login where a service asks the player to agree to something first. OK asks the mode
// for what `SetAnswer` names; cancel quits.
#pragma once

#include "shell/request.h"
#include "ui/frame_window.h"

class UITextViewer;

class UINoticeConfirmWnd : public UIFrameWnd {
public:
    void SetAnswer(Request<void> accepted) { m_accepted = accepted; }
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    UITextViewer* m_textViewer = nullptr;
    Request<void> m_accepted{};
};
void ShowNoticeBox(Request<void> accepted);
