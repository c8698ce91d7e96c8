// The two zoom buttons at the corner of the minimap. The minimap is drawn only while this window is open.
#pragma once

#include "ui/frame_window.h"

class UIMinimapZoomWnd : public UIFrameWnd {
public:
    static constexpr int kIdCloser = 160, kIdFarther = 161;

    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
};
