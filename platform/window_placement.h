// Decides where the window opens and how large it is.
#pragma once

#include <optional>
#include <vector>

#include "platform/rect.h"

namespace platform {

struct Monitor {
    Rect whole;
    Rect usable;  // What the desktop's panels leave free, as the desktop reports it.
};

struct PlacementRequest {
    std::vector<Monitor> monitors;  // The main one comes first. Empty if SDL works without a display.
    int scale = 1;                  // The factor by which the desktop enlarges all programs.
    Size picture;                   // The wanted size of the game's image.
    bool isFullScreen = false;
    std::optional<Point> lastPosition = std::nullopt;  // Where the window was when the game was closed.
    // With SDL 3, the window's content begins at its position, and the title bar is above it. With SDL 2, the
    // title bar begins there.
    bool isPositionBelowTitleBar = false;
};

struct WindowPlacement {
    Size picture;
    Size window;  // Without the title bar and the borders.
    Point position;
};

WindowPlacement PlaceWindow(const PlacementRequest& request);

}  // namespace platform
