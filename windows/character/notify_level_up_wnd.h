// Buttons in the screen's corners that tell of a new level, and lead to what it is good for.
#pragma once

#include "ui/frame_window.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

// Of two notices for the same corner, the later one stands beside the other.
template <int other>
void MoveBesideNotice(UIWindowRect& rect) {
    const UIWindow* const there = g_windowMgr.GetWindow(other);
    if (there != nullptr && there->X() == rect.x) rect.x -= rect.width;
}

// To the equipment window, with its way to the stats.
class UINotifyLevelUpWnd : public UIFrameWnd {
public:
    static constexpr int kIdNotice = 136;

    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

protected:
    virtual void OpenRelatedWindow();
};

// To the skills.
class UINotifyJobLevelUpWnd : public UINotifyLevelUpWnd {
protected:
    void OpenRelatedWindow() override;
};
