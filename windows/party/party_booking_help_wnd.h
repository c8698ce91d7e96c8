// How players find a party, as the data files tell it.
#pragma once

#include "ui/frame_window.h"

class UIPartyBookingHelpWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
};
