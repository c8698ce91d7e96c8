/*
 * Draws a scrollable grid of labelled entries and turns mouse positions into entry indices. A
 * derived class supplies the entries through CountEntries and GetEntry and reacts to clicks in
 * Choose. Drawing and hit testing both start from m_firstRow, and the wheel and the scroll bar
 * change it through ScrollBy, so the two stay in step. m_hovered holds the entry under the cursor,
 * or -1, and OnDraw frames that entry.
 */
#include "windows/chat/switch_list_wnd.h"

#include "core/bitmap_res.h"
#include "ui/controls/control_look.h"
#include "ui/controls/scroll_bar.h"

namespace {

constexpr int kTop = 17, kRowHeight = 20;
constexpr int kUnusedWidth = 40;  // The part of the window's width that the columns don't use, in pixels.
const std::string kPictures = "유저인터페이스\\basic_interface\\";

// Draws the left and right edges from images that are eight pixels high.
void DrawSides(UIWindow& window) {
    const CBitmapRes* left = GetUIBitmap(kPictures + "itemwin_left.bmp");
    const CBitmapRes* right = GetUIBitmap(kPictures + "itemwin_right.bmp");
    const int rightX = window.Width() - (right == nullptr ? 0 : right->GetWidth());
    // The last image can reach up to seven pixels into the button bar, so OnDraw draws the bar
    // after the sides.
    for (int y = kTop; y < window.Height() - UIFrameWnd::kButtonBarHeight; y += 8) {
        window.DrawBitmap(0, y, left);
        window.DrawBitmap(rightX, y, right);
    }
    window.FillBox(18, kTop, 1, window.Height() - 21, GetLineColor());
}

}  // namespace

void UISwitchListWnd::OnCreate(int width, int height) {
    m_scrollBar = NewChild<UIScrollBar>(width - 15, kTop, UIScrollBar::kThickness, height - 38);
    AddBaseButton();
    // Needs m_scrollBar and calls CountEntries, so a derived class must be able to count its
    // entries by now.
    RecalcScroll();
}

// --- Scrolling

int UISwitchListWnd::CountVisibleRows() const { return (m_height - 38) / kRowHeight; }

void UISwitchListWnd::RecalcScroll() {
    m_scrollBar->SetShow(m_scrollBar->SetRows(m_firstRow, CountVisibleRows(), CountRows()));
    Invalidate();
}

int UISwitchListWnd::ScrollBy(int rows) {
    const int before = m_firstRow;
    m_firstRow += rows;
    RecalcScroll();
    // Measured after RecalcScroll, which hands m_firstRow to the scroll bar, so that a limit
    // applied there counts.
    return m_firstRow - before;
}

void UISwitchListWnd::OnWheel(int delta) { ScrollBy(GetWheelRows(delta, CountVisibleRows())); }

int UISwitchListWnd::OnScroll(const UIScroll& scroll) {
    return ScrollBy(scroll.ToRows(CountVisibleRows() - 1));
}

// --- The mouse

int UISwitchListWnd::GetEntryAt(int x, int y) const {
    // A strip at the bottom that is too low for a whole row belongs to no entry.
    if (x < 0 || x >= m_width || y < kTop || y >= CountVisibleRows() * kRowHeight + kTop) return -1;
    // The division can leave spare pixels at the right edge: with a width of 281 and two columns,
    // x = 280 gives column 2, which is cut to 1.
    const int column = std::min(x / (m_width / m_columns), m_columns - 1);
    const int index = (m_firstRow + (y - kTop) / kRowHeight) * m_columns + column;
    return index < CountEntries() ? index : -1;
}

void UISwitchListWnd::SetHovered(int index) {
    // The mouse reports many positions within one entry, and only a change needs a redraw.
    if (index == m_hovered) return;
    m_hovered = index;
    Invalidate();
}

void UISwitchListWnd::OnMouseHover(int x, int y) { SetHovered(GetEntryAt(x, y)); }

void UISwitchListWnd::OnLBtnDown(int x, int y) {
    if (y < kTop) {
        UIFrameWnd::OnLBtnDown(x, y);
        return;
    }
    SetHovered(GetEntryAt(x, y));
    // The window is still used after Choose returns, so Choose must not destroy it at once.
    if (m_hovered >= 0) Choose(m_hovered);
    Invalidate();
}

// --- Drawing

int UISwitchListWnd::GetEntryX(int index) const {
    return (m_width - kUnusedWidth) / m_columns * (index % m_columns);
}
int UISwitchListWnd::GetEntryY(int index) const {
    // With two columns and m_firstRow = 1, entry 5 is in row 2 and so gets y = 17 + 20 * (2 - 1) =
    // 37.
    return kTop + kRowHeight * (index / m_columns - m_firstRow);
}

void UISwitchListWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, GetCaption()));
    DrawSides(*this);
    DrawButtonBar(0);
    const int first = m_firstRow * m_columns;
    const int end = std::min(first + CountVisibleRows() * m_columns, CountEntries());
    const int width = (m_width - kUnusedWidth) / m_columns;
    for (int i = first; i < end; ++i) {
        const int x = GetEntryX(i), y = GetEntryY(i);
        if (i == m_hovered) {
            FillBox(x + 25, y + 2, width, kRowHeight, GetSelectionColor());
            // The white box is one pixel smaller on each side, which leaves a thin frame of the
            // box below it.
            FillBox(x + 26, y + 3, width - 2, kRowHeight - 2, kWhite);
        }
        const Entry entry = GetEntry(i);
        if (entry.lamp != kNoLamp)
            DrawBitmap(x + 27, y + 5, kPictures + (entry.lamp == kOn ? "grp_online.bmp" : "grp_offline.bmp"));
        const int indent = entry.lamp == kNoLamp ? 40 : 50;
        // The indent is subtracted again from the width, so labels with and without a lamp end at
        // the same x, just inside the frame.
        DrawStringInWidth(x + indent, y + 5, 24 + width - indent, entry.label);
    }
}
