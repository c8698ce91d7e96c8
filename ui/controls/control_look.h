// What all controls have in common in their looks.
#pragma once

#include <span>
#include <string>

#include "render/texts/text_ids.h"
#include "ui/window.h"

// The skin's colours by what controls use them for.
inline TextColor FaceColor() { return GetColorChip(2, 2); }
inline TextColor ChosenColor() { return GetColorChip(6, 2); }
inline TextColor AccentColor() { return GetColorChip(22, 2); }
inline TextColor LineColor() { return GetColorChip(14, 6); }

// A text that floats above a part of a control (below it at the top of the screen) as long as it is asked for
// in every frame. An empty one shows nothing.
void ShowToolTip(const UIWindow& control, const std::string& text, int x, int y, int height);
inline void ShowToolTip(const UIWindow& control, const std::string& text) {
    ShowToolTip(control, text, 0, 0, control.Height());
}

// For `OnMouseHover`: the text of the area of a window that the cursor is in. False: it is in none.
struct UIHelpArea {
    int x, y, width, height;
    TextId text;
};
bool ShowHelpText(const UIWindow& window, int x, int y, std::span<const UIHelpArea> areas);

// The cursor over a control: a hand where a click does something.
void ShowClickable(bool isClickable = true);

// Gives a control the size of its picture; without one it keeps its own.
void FitToPicture(UIWindow& control, const std::string& name);

// The pictures in the lower corners of a plain window.
void DrawLowerCorners(UIWindow& window);

// Lit from above like a key, or pressed in. For what the skin has no picture of.
void DrawKeyBox(UIWindow& control, int x, int y, int width, int height, bool isPressed = false);

// A framed bar, filled from the left as far as `ratio` (0 to 1) tells.
void DrawGauge(UIWindow& control, int x, int y, int width, int height, float ratio, TextColor color);
// The colour of a bar of hit points: a warning below a quarter.
TextColor GetHpColor(float ratio);
inline constexpr TextColor kSpColor = Rgb(0x48, 0x78, 0xe0);
