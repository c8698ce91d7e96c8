// The row of buttons below the basic information that open the other windows. It is half transparent until
// the cursor comes to one of them.
#pragma once

#include "ui/frame_window.h"

class UIButtonsOfBasicWnd : public UIFrameWnd {
public:
    UIButtonsOfBasicWnd();
    void OnCreate(int width, int height) override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void PlaceButtons();
};
