// A dialog with OK, cancel, and a list of two placeholder lines. Nothing opens it at present. It isn't a tool
// tip: `ShowToolTip` shows those.
#pragma once

#include "ui/frame_window.h"

class UIToolTipWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    void OnCommand(const UICommand& command) override;
};
