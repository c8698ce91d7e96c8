// A short list to say yes or no to.
#pragma once

#include "ui/frame_window.h"

class UIToolTipWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
};
