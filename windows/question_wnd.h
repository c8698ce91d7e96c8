// A small box with a question and the buttons OK and cancel.
#pragma once

#include "ui/frame_window.h"

class UITextViewer;

class UIQuestionWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;

protected:
    void AddQuestion();  // Adds only the text. For windows that have other buttons.

    UITextViewer* m_question = nullptr;
};
