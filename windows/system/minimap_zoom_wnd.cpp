/*
 * Creates one button above the other and turns their clicks, which reach SendMsg as kUICommand,
 * into changes of the zoom factor that the window manager keeps between 1 and 4.
 */
#include "windows/system/minimap_zoom_wnd.h"

#include <algorithm>

#include "ui/button.h"
#include "ui/window_mgr.h"

namespace {
constexpr int kIdCloser = 160, kIdFarther = 161;
constexpr float kMin = 1, kMax = 4;
}  // namespace

void UIMinimapZoomWnd::OnCreate(int, int) {
    const std::string plus = "유저인터페이스\\map\\map_plus", minus = "유저인터페이스\\map\\map_minus";
    AddBitmapButton(this, kIdCloser, 0, 0, plus + "0.bmp", plus + "1.bmp", plus + "1.bmp");
    AddBitmapButton(this, kIdFarther, 0, 12, minus + "0.bmp", minus + "1.bmp", minus + "1.bmp");
}

std::intptr_t UIMinimapZoomWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                        std::intptr_t c, std::intptr_t d) {
    if (message != kUICommand) return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    float& zoom = g_windowMgr.m_minimapZoom;
    // Adds a third of the zoom, since 4/3 * 0.25 = 1/3. This exactly undoes a step back, which
    // takes a quarter: 3 becomes 4, and 4 becomes 3.
    if (a == kIdCloser) zoom = std::min(zoom + (zoom + zoom / 3) * 0.25f, kMax);
    if (a == kIdFarther) zoom = std::max(zoom - zoom * 0.25f, kMin);
    return 0;
}
