/*
 * Changes the minimap's zoom in the session's options, one step for each click, and keeps it
 * between `kMin` and `kMax`.
 */
#include "windows/map/minimap_zoom_wnd.h"

#include <algorithm>

#include "session/options.h"
#include "session/session.h"
#include "ui/controls/button.h"

namespace {
constexpr float kMin = 1, kMax = 4;
}  // namespace

void UIMinimapZoomWnd::OnCreate(int, int) {
    const std::string plus = "유저인터페이스\\map\\map_plus", minus = "유저인터페이스\\map\\map_minus";
    AddBitmapButton(this, kIdCloser, 0, 0, plus + "0.bmp", plus + "1.bmp", plus + "1.bmp");
    AddBitmapButton(this, kIdFarther, 0, 12, minus + "0.bmp", minus + "1.bmp", minus + "1.bmp");
}

void UIMinimapZoomWnd::OnCommand(const UICommand& command) {
    float& zoom = g_session.m_options.minimapZoom;
    // The step is a third of the zoom, so it undoes a step of `kIdFarther`, which removes a
    // quarter: 1.5 becomes 2, and 2 becomes 1.5 again.
    if (command.id == kIdCloser) zoom = std::min(zoom + (zoom + zoom / 3) * 0.25f, kMax);
    if (command.id == kIdFarther) zoom = std::max(zoom - zoom * 0.25f, kMin);
}
