// The bar of buttons below the basic information. They open the other windows. The bar is translucent unless
// the cursor is on a button.
#pragma once

#include "ui/frame_window.h"

class UIButtonsOfBasicWnd : public UIFrameWnd {
public:
    UIButtonsOfBasicWnd();
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    // The player can't drag the bar. It moves with the basic information.
    void OnLBtnDown(int, int) override {}

private:
    void PlaceButtons();
};
