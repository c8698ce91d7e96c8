// Functions with which controls are drawn: colours of the skin, tool tips, buttons without a bitmap, and
// gauges.
#pragma once

#include <span>
#include <string>

#include "render/texts/text_ids.h"
#include "ui/window.h"

// The skin's colours, by their use in controls.
inline TextColor GetFaceColor() { return GetColorChip(2, 2); }
inline TextColor GetSelectionColor() { return GetColorChip(6, 2); }
inline TextColor GetAccentColor() { return GetColorChip(22, 2); }
inline TextColor GetLineColor() { return GetColorChip(14, 6); }

// Shows a tool tip above a control, or below the control if there isn't enough space above. To show it at a
// part of the control, such as a row, pass the position and height of that part. Call this in every frame in
// which the tool tip should be visible. An empty text shows nothing.
void ShowToolTip(const UIWindow& control, const std::string& text, int x, int y, int height);
inline void ShowToolTip(const UIWindow& control, const std::string& text) {
    ShowToolTip(control, text, 0, 0, control.Height());
}

// An area of a window, and the text of its tool tip.
struct UIHelpArea {
    int x, y, width, height;
    TextId text;
};
// Shows the tool tip of the area under the cursor. Call this in `OnMouseHover`. Returns false if the cursor
// isn't in any of the areas.
bool ShowHelpText(const UIWindow& window, int x, int y, std::span<const UIHelpArea> areas);

// Sets the cursor to a hand if a click on this control does something.
void SetHandCursor(bool isClickable = true);

// Resizes a control to its bitmap. Without the bitmap, the control keeps its size.
void FitToBitmap(UIWindow& control, const std::string& name);

// Draws the lower corners of a window's frame. For windows that have no bar for buttons at the bottom.
void DrawLowerCorners(UIWindow& window);

// Draws a plain button, for buttons that the skin has no bitmap for.
void DrawButtonBox(UIWindow& control, int x, int y, int width, int height, bool isPressed = false);

// Draws a framed bar that is filled from the left. `ratio` is from 0 to 1.
void DrawGauge(UIWindow& control, int x, int y, int width, int height, float ratio, TextColor color);
// Returns the colour of an HP bar, which is red below 25 %.
TextColor GetHpColor(float ratio);
inline constexpr TextColor kSpColor = Rgb(0x48, 0x78, 0xe0);
