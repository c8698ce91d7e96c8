// A tip for newcomers, with the way to the others.
#pragma once

#include "ui/frame_window.h"

class UITextViewer;

class UITipOfTheDayWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void ShowTip(int step);  // from the one that is shown

    UITextViewer* m_text = nullptr;
    int m_tip = 0;
};
