// Lets the player choose the look of the cart. A higher level offers more carts.
#pragma once

#include "ui/frame_window.h"

class UISelectCartWnd : public UIFrameWnd {
public:
    UISelectCartWnd() { m_isDraggedByTitleOnly = true; }
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
};
