// A short list to say yes or no to.
#pragma once

#include "ui/frame_window.h"

class UIToolTipWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    void OnCommand(const UICommand& command) override;
};
