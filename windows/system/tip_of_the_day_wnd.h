// A tip for newcomers, with the way to the others.
#pragma once

#include "ui/frame_window.h"

class UITextViewer;

class UITipOfTheDayWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void ShowTip(int step);  // from the one that is shown

    UITextViewer* m_text = nullptr;
    int m_tip = 0;
};
