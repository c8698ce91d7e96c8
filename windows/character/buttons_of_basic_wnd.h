// The row of buttons below the basic information that open the other windows. It is half transparent until
// the cursor comes to one of them.
#pragma once

#include "ui/frame_window.h"

class UIButtonsOfBasicWnd : public UIFrameWnd {
public:
    UIButtonsOfBasicWnd();
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnLBtnDown(int, int) override {}  // it moves with the basic information, never alone

private:
    void PlaceButtons();
};
