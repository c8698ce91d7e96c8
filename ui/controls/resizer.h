// The handle with which the player resizes a window.
#pragma once

#include <string>

#include "ui/window.h"

// A handle at an edge or corner of its parent. While the player drags it, it calls `OnResizerDragged` of the
// parent with the size that the player wants.
class UIResizer : public UIWindow {
public:
    enum Direction { kLeft = 0, kTop = 2, kBottom = 3, kBottomRight = 7 };

    void SetDirection(int direction) { m_direction = direction; }
    void SetBitmap(const std::string& name);  // The handle gets the size of the bitmap.
    // Used without a bitmap. `kTransparentFill` draws nothing.
    void SetColors(TextColor light, TextColor dark);

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;

private:
    int m_direction = kBottomRight;
    std::string m_bitmapName;
    TextColor m_light = kTransparentFill, m_dark = kTransparentFill;
    int m_grabX = 0, m_grabY = 0;  // The screen position where the player has grabbed the handle.
    int m_startWidth = 0, m_startHeight = 0;
};
