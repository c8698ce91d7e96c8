// The carts that the player's level lets him choose from.
#pragma once

#include "ui/frame_window.h"

class UISelectCartWnd : public UIFrameWnd {
public:
    UISelectCartWnd() { m_isHeldByTitle = true; }
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
};
