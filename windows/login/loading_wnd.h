// The progress bar of a loading screen. Creating this window also shows a loading picture behind all windows.
#pragma once

#include "ui/frame_window.h"

class UIBarGraph;

class UILoadingWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnRequest(RequestCall& call) override;

private:
    UIBarGraph* m_bar = nullptr;
};
