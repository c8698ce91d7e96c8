#include "platform/window_placement.h"

#include <algorithm>

#include "platform/sdl_window.h"

namespace platform {

namespace {

// The space for the title bar, in pixels at a scale of 1. Real title bars have at least half this height.
constexpr int kTitleBarHeight = 40;

// Returns the part of the monitor in which the window may open. Some desktops report a wrong usable part for
// a while after a change of the settings. Panels never take a quarter of a monitor, so a smaller usable part
// is ignored.
Rect GetUsablePart(const Monitor& monitor, bool isFullScreen) {
    const auto area = [](const Rect& rect) { return 1.0 * rect.Width() * rect.Height(); };
    const bool isPlausible = area(monitor.usable) > 0.75 * area(monitor.whole);
    return isPlausible && !isFullScreen ? monitor.usable : monitor.whole;
}

// Without a wanted position, the window is centred.
WindowPlacement PlaceOnMonitor(const PlacementRequest& request, const Monitor& monitor,
                               std::optional<Point> position) {
    const Rect usable = GetUsablePart(monitor, request.isFullScreen);
    const int titleBar = request.isFullScreen ? 0 : kTitleBarHeight * request.scale;
    const Size room = {usable.Width(), usable.Height() - titleBar};
    const Size picture = {std::min(request.picture.width, room.width),
                          std::min(request.picture.height, room.height)};
    const Rect window = FitPicture(picture, {std::min(picture.width * request.scale, room.width),
                                             std::min(picture.height * request.scale, room.height)});
    const Rect& whole = monitor.whole;
    const Point wanted = position.value_or(Point{whole.left + (whole.Width() - window.Width()) / 2,
                                                 whole.top + (whole.Height() - window.Height()) / 2});
    // With the whole height, a window at the upper edge would move down at the next start if its title bar is
    // lower.
    const int top = usable.top + (request.isPositionBelowTitleBar ? titleBar / 2 : 0);
    const int bottom = usable.bottom - (request.isPositionBelowTitleBar ? 0 : titleBar);
    return {
        // On a very small monitor, the game's image is larger than the window and appears scaled down.
        .picture = {std::max(picture.width, std::min(request.picture.width, 640)),
                    std::max(picture.height, std::min(request.picture.height, 480))},
        .window = {window.Width(), window.Height()},
        .position = {std::clamp(wanted.x, usable.left, usable.right - window.Width()),
                     std::clamp(wanted.y, top, bottom - window.Height())},
    };
}

}  // namespace

WindowPlacement PlaceWindow(const PlacementRequest& request) {
    const auto& last = request.lastPosition;
    if (request.monitors.empty()) return {request.picture, request.picture, last.value_or(Point{})};
    if (last) {
        // The window stays on the monitor that shows the middle of its upper edge.
        for (const Monitor& monitor : request.monitors) {
            const WindowPlacement placement = PlaceOnMonitor(request, monitor, last);
            const int x = last->x + placement.window.width / 2, y = last->y;
            const Rect& whole = monitor.whole;
            if (x >= whole.left && x < whole.right && y >= whole.top && y < whole.bottom) return placement;
        }
    }
    return PlaceOnMonitor(request, request.monitors.front(), std::nullopt);
}

}  // namespace platform
