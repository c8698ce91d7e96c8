// The handle by which the player sizes a window.
#pragma once

#include <string>

#include "ui/window.h"

// Stands at an edge or corner of its parent, which hears by `OnResizer` of the size that the
// player asks for while he drags.
class UIResizer : public UIWindow {
public:
    enum Direction { kLeft = 0, kTop = 2, kBottom = 3, kBottomRight = 7 };

    void SetDirection(int direction) { m_direction = direction; }
    void SetBitmap(const std::string& name);          // the handle takes its size
    void SetColors(TextColor light, TextColor dark);  // without a picture; magenta shows nothing

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;

private:
    int m_direction = kBottomRight;
    std::string m_bitmapName;
    TextColor m_light = kTransparentFill, m_dark = kTransparentFill;
    int m_grabX = 0, m_grabY = 0;  // on the screen
    int m_startWidth = 0, m_startHeight = 0;
};
