// When a window for whispers opens by itself, and whether that is heard.
#pragma once

#include "ui/frame_window.h"

class UIFriendOptionWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
};
