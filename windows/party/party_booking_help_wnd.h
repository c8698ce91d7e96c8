// The help for the party search. Its text comes from the data files.
#pragma once

#include "ui/frame_window.h"

class UIPartyBookingHelpWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
};
