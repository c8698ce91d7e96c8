// Lets the player choose the look of the cart. A character with a higher base level can choose from more
// carts.
#pragma once

#include "ui/frame_window.h"

class UISelectCartWnd : public UIFrameWnd {
public:
    UISelectCartWnd() { m_isDraggedByTitleOnly = true; }
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
};
