// The bar of a loading screen. Making it puts a loading picture behind all windows; `kUISetPercent` tells how
// far it is.
#pragma once

#include "ui/frame_window.h"

class UIBarGraph;

class UILoadingWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    UIBarGraph* m_bar = nullptr;
};
