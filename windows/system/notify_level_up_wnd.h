// Buttons in the screen's corners that tell of a new level, and lead to what it is good for.
#pragma once

#include "ui/frame_window.h"
#include "ui/window_mgr.h"

// Of two notices for the same corner, the later one stands beside the other.
template <int other>
void StandBeside(UIWindowRect& rect) {
    const UIWindow* const there = g_windowMgr.GetWindow(other);
    if (there != nullptr && there->X() == rect.x) rect.x -= rect.width;
}

// To the equipment window, with its way to the stats.
class UINotifyLevelUpWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

protected:
    virtual void LeadOn();
};

// To the skills.
class UINotifyJobLevelUpWnd : public UINotifyLevelUpWnd {
protected:
    void LeadOn() override;
};
