// A small box with one question, which the player answers by OK or cancel.
#pragma once

#include "ui/frame_window.h"

class UITextViewer;

class UIQuestionWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;

protected:
    void AddQuestion();  // for who has other buttons

    UITextViewer* m_question = nullptr;
};
