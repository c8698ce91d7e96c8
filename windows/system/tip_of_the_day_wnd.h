// Shows a tip for new players. Buttons lead to the other tips.
#pragma once

#include "ui/frame_window.h"

class UITextViewer;

class UITipOfTheDayWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void ShowTip(int step);  // `step` is relative to the current tip.

    UITextViewer* m_text = nullptr;
    int m_tip = 0;
};
