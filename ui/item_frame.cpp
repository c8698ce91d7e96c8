/*
 * Fills the middle of a window with a column of edge bitmaps on each side and a plain box between
 * them.
 */
#include "ui/item_frame.h"

#include "ui/controls/control_look.h"
#include "ui/frame_window.h"

void DrawItemFrame(UIFrameWnd& window) {
    constexpr int kTop = UIFrameWnd::kTitleHeight, kEdge = 20, kPiece = 8;
    const CBitmapRes* left = GetUIBitmap("유저인터페이스\\basic_interface\\itemwin_left.bmp");
    const CBitmapRes* right = GetUIBitmap("유저인터페이스\\basic_interface\\itemwin_right.bmp");
    const int bottom = window.Height() - UIFrameWnd::kButtonBarHeight;
    // For a height of 100, `bottom` is 79, and pieces start at 17, 25 and so on up to 73.
    for (int y = kTop; y < bottom; y += kPiece) {
        window.DrawBitmap(0, y, left);
        window.DrawBitmap(window.Width() - kEdge, y, right);
    }
    window.FillBox(kEdge, kTop, window.Width() - 2 * kEdge, bottom - kTop, GetColorChip(2, 2));
}
