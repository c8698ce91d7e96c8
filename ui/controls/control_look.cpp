/*
 * Gives controls a common look and common feedback. Tool tips and the cursor go through the
 * current mode and are skipped if there is none, while the drawing functions paint straight into
 * the window they are given. Bitmaps that can't be found are skipped as well.
 */
#include "ui/controls/control_look.h"

#include <algorithm>
#include <cmath>

#include "core/bitmap_res.h"
#include "render/texts/msg_strings.h"
#include "session/character/player_rules.h"
#include "shell/mode_mgr.h"

void ShowToolTip(const UIWindow& control, const std::string& text, int x, int y, int height) {
    constexpr int kTextHeight = 17;
    CMode* const mode = g_modeMgr.GetCurrent();
    if (mode == nullptr || text.empty()) return;
    // `x` and `y` come in relative to the control and are turned into screen coordinates here.
    control.GetGlobalCoor(x, y);
    // At y 17 the tip starts at 0, the top of the screen. At y 10 with height 20 it moves below,
    // to 31.
    mode->ShowBalloonText(text, x, y >= kTextHeight ? y - kTextHeight : y + height + 1);
}

bool ShowHelpText(const UIWindow& window, int x, int y, std::span<const UIHelpArea> areas) {
    for (const UIHelpArea& area : areas) {
        // The right and lower edges don't belong to the area: x 10 with width 5 covers 10 to 14.
        // If areas overlap, the first one wins.
        if (x < area.x || y < area.y || x >= area.x + area.width || y >= area.y + area.height) continue;
        ShowToolTip(window, MsgStr(area.text), area.x, area.y, area.height);
        return true;
    }
    return false;
}

void SetHandCursor(bool isClickable) {
    if (CMode* mode = g_modeMgr.GetCurrent())
        mode->SetCursorAction(isClickable ? kCursorClickable : kCursorNormal);
}

void FitToBitmap(UIWindow& control, const std::string& name) {
    if (const CBitmapRes* bitmap = GetUIBitmap(name)) control.Resize(bitmap->GetWidth(), bitmap->GetHeight());
    control.Invalidate();
}

void DrawLowerCorners(UIWindow& window) {
    for (const bool isRight : {false, true}) {
        const CBitmapRes* corner =
            GetUIBitmap(isRight ? "유저인터페이스\\sysboxs_rd.bmp" : "유저인터페이스\\sysboxs_ld.bmp");
        if (corner != nullptr)
            window.DrawBitmap(isRight ? window.Width() - corner->GetWidth() : 0,
                              window.Height() - corner->GetHeight(), corner);
    }
}

void DrawButtonBox(UIWindow& control, int x, int y, int width, int height, bool isPressed) {
    // The second, smaller box leaves one pixel of this colour on each side as a frame.
    control.FillBox(x, y, width, height, GetLineColor());
    control.FillBox(x + 1, y + 1, width - 2, height - 2, isPressed ? GetSelectionColor() : GetFaceColor());
}

void DrawGauge(UIWindow& control, int x, int y, int width, int height, float ratio, TextColor color) {
    constexpr TextColor kFrame = Rgb(0x20, 0x20, 0x30);
    constexpr TextColor kEmpty = Rgb(0xd0, 0xd0, 0xd8);
    control.FillBox(x, y, width, height, kFrame);
    control.FillBox(x + 1, y + 1, width - 2, height - 2, kEmpty);
    // Round up, so that the bar is only empty if the value is 0.
    const float filled = static_cast<float>(width - 2) * std::clamp(ratio, 0.0f, 1.0f);
    // With a width of 62, a ratio of 0.01 gives 0.6, so one pixel is filled. Ratios above 1 are
    // clamped, so the bar stays inside the frame.
    control.FillBox(x + 1, y + 1, static_cast<int>(std::ceil(filled)), height - 2, color);
}

TextColor GetHpColor(float ratio) {
    // A ratio of exactly `kLowRatio` still counts as healthy.
    return ratio < kLowRatio ? Rgb(0xe0, 0x40, 0x40) : Rgb(0x4c, 0xc4, 0x58);
}
