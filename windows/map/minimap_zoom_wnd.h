// The two buttons at the minimap's corner. The minimap is drawn as long as they are there.
#pragma once

#include "ui/frame_window.h"

class UIMinimapZoomWnd : public UIFrameWnd {
public:
    static constexpr int kIdCloser = 160, kIdFarther = 161;

    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
};
