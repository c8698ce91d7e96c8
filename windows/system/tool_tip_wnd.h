// A small dialog with a list, OK and cancel. It is no tool tip; those are shown by `ShowToolTip`.
#pragma once

#include "ui/frame_window.h"

class UIToolTipWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    void OnCommand(const UICommand& command) override;
};
