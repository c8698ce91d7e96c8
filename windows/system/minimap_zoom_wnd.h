// The two buttons at the minimap's corner. The minimap is drawn as long as they are there.
#pragma once

#include "ui/frame_window.h"

class UIMinimapZoomWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
};
