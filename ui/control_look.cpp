/*
 * Places tool tips through the current mode and draws flat key boxes for controls.
 */
#include "ui/control_look.h"

#include "shell/mode_mgr.h"

void ShowToolTip(const UIWindow& control, const std::string& text, int x, int y, int height) {
    constexpr int kTextHeight = 17;
    CMode* const mode = g_modeMgr.GetCurrent();
    if (mode == nullptr || text.empty()) return;
    control.GetGlobalCoor(x, y);
    // At screen y 100 the text goes to 83; at y 10 with a height of 20 it goes to 31, just below.
    mode->ShowBalloonText(text, x, y >= kTextHeight ? y - kTextHeight : y + height + 1);
}

void DrawKeyBox(UIWindow& control, int x, int y, int width, int height, bool isPressed) {
    control.FillBox(x, y, width, height, LineColor());
    control.FillBox(x + 1, y + 1, width - 2, height - 2, isPressed ? ChosenColor() : FaceColor());
}
