// What all controls have in common in their looks.
#pragma once

#include <string>

#include "ui/window.h"

// The skin's colours by what controls use them for.
inline std::uint32_t FaceColor() { return GetColorChip(2, 2); }
inline std::uint32_t ChosenColor() { return GetColorChip(6, 2); }
inline std::uint32_t AccentColor() { return GetColorChip(22, 2); }
inline std::uint32_t LineColor() { return GetColorChip(14, 6); }

// A text that floats above a part of a control (below it at the top of the screen) as long as it is asked for
// in every frame. An empty one shows nothing.
void ShowToolTip(const UIWindow& control, const std::string& text, int x, int y, int height);
inline void ShowToolTip(const UIWindow& control, const std::string& text) {
    ShowToolTip(control, text, 0, 0, control.Height());
}

// Lit from above like a key, or pressed in. For what the skin has no picture of.
void DrawKeyBox(UIWindow& control, int x, int y, int width, int height, bool isPressed = false);
