/*
 * Turns a mouse drag on the handle into size requests to the parent. A press captures the mouse
 * and stores the cursor position and the parent's size, and each move derives the wanted size from
 * these stored values until the release ends the capture. The handle itself doesn't resize the
 * parent.
 */
#include "ui/controls/resizer.h"

#include "render/mouse.h"
#include "ui/controls/control_look.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"

void UIResizer::SetBitmap(const std::string& name) {
    m_bitmapName = name;
    FitToBitmap(*this, name);
}

void UIResizer::SetColors(TextColor light, TextColor dark) {
    m_light = light;
    m_dark = dark;
    Invalidate();
}

void UIResizer::OnDraw() {
    if (const CBitmapRes* bitmap = GetUIBitmap(m_bitmapName)) {
        DrawBitmap(0, 0, bitmap);
        return;
    }
    if (m_light != kTransparentFill) FillBox(0, 0, m_width, m_height, m_light);
    if (m_dark != kTransparentFill) DrawBox(0, 0, m_width, m_height, m_dark);
}

void UIResizer::OnLBtnDown(int, int) {
    if (Parent() == nullptr) return;
    g_windowMgr.Mouse().SetCapture(this);
    m_grabX = g_mouse.X();
    m_grabY = g_mouse.Y();
    m_startWidth = Parent()->Width();
    m_startHeight = Parent()->Height();
}

void UIResizer::OnMouseMove(int, int) {
    if (g_windowMgr.Mouse().GetCapture() != this || Parent() == nullptr) return;
    // Measured on the screen, because the handle can move with the edge it sits on. Dragging the
    // left edge 10 pixels to the left gives dx = -10, so the width grows by 10.
    const int dx = g_mouse.X() - m_grabX, dy = g_mouse.Y() - m_grabY;
    int width = m_startWidth, height = m_startHeight;
    switch (m_direction) {
        case kLeft: width -= dx; break;
        case kTop: height -= dy; break;
        case kBottom: height += dy; break;
        default: width += dx; height += dy;
    }
    Parent()->OnResizerDragged(m_direction, width, height);
}

void UIResizer::OnLBtnUp(int, int) {
    if (g_windowMgr.Mouse().GetCapture() == this) g_windowMgr.Mouse().SetCapture(nullptr);
}
