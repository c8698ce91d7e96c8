// Buttons in the corners of the screen that appear when the player has reached a new level. A click opens the
// window where the new points can be spent.
#pragma once

#include "ui/frame_window.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

// Places a new notice beside the notice with the window id `other`, if that one is already in this corner.
template <int other>
void MoveBesideNotice(UIWindowRect& rect) {
    const UIWindow* const there = g_windowMgr.GetWindow(other);
    if (there != nullptr && there->X() == rect.x) rect.x -= rect.width;
}

// The notice of a new base level. It opens the equipment window and the player's stats.
class UINotifyLevelUpWnd : public UIFrameWnd {
public:
    static constexpr int kIdNotice = 136;

    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;

protected:
    virtual void OpenRelatedWindow();
};

// The notice of a new job level. It opens the skill window.
class UINotifyJobLevelUpWnd : public UINotifyLevelUpWnd {
protected:
    void OpenRelatedWindow() override;
};
