// The options for whispers: whether a window opens when one arrives, and whether a sound is played.
#pragma once

#include "ui/frame_window.h"

class UIFriendOptionWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
};
