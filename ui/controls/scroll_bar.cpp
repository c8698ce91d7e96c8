/*
 * Converts between a scroll position and the pixels of a thumb on a track, and turns presses,
 * drags and held buttons into scroll requests. A press stores the part that was hit in
 * `m_pressed`; this state then decides whether moves drag the thumb or `OnProcess` repeats the
 * step, until the release clears it. Requests go to the parent, and the drawing changes once the
 * parent has answered with `SetPos` or `SetRows`.
 */
#include "ui/controls/scroll_bar.h"

#include <algorithm>

#include "core/bitmap_res.h"
#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "render/mouse.h"
#include "ui/controls/control_look.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kArrow = UIScrollBar::kThickness;  // The length of the arrow at each end, in pixels.
constexpr int kMinThumbLength = 9;
// How long an arrow must be held before it repeats, in milliseconds.
constexpr std::uint32_t kRepeatDelay = 400;
constexpr std::uint32_t kRepeatInterval = 60;

}  // namespace

int GetWheelRows(int delta, int visibleRows) {
    constexpr int kNotch = 120, kMostRows = 3;
    // Multiplies before dividing, so that a fraction of a notch can still count. With 10 visible
    // rows, a delta of 120 gives -3 and a delta of 40 gives -1, but 30 is rounded to 0.
    return -delta * std::clamp(visibleRows - 1, 1, kMostRows) / kNotch;
}

void UIScrollBar::SetLength(int length) {
    if (m_orientation == kVertical)
        Resize(kThickness, length);
    else
        Resize(length, kThickness);
}

void UIScrollBar::SetRange(int maxPosition, int visible, int total) {
    m_maxPosition = std::max(maxPosition, 0);
    m_visible = std::max(visible, 0);
    m_total = std::max(total, 0);
    // The old position may lie beyond a range that has just become shorter.
    m_position = std::clamp(m_position, 0, m_maxPosition);
    Invalidate();
}

void UIScrollBar::SetPos(int position) {
    position = std::clamp(position, 0, m_maxPosition);
    if (position == m_position) return;
    m_position = position;
    Invalidate();
}

bool UIScrollBar::SetRows(int& firstRow, int visible, int total) {
    const int last = std::max(0, total - visible);
    firstRow = std::clamp(firstRow, 0, last);
    // The range must be set before the position, because `SetPos` clamps to it. With 10 of 40 rows
    // visible, `last` is 30.
    SetRange(last, visible, total);
    SetPos(firstRow);
    return last > 0;
}

// --- Geometry. Positions and lengths are pixels along the bar.

int UIScrollBar::GetTrackLength() const { return std::max(0, std::max(m_width, m_height) - 2 * kArrow); }

void UIScrollBar::GetThumb(int& start, int& length) const {
    const int track = GetTrackLength();
    length = m_total > 0 ? track * std::min(m_visible, m_total) / m_total : track;
    // A long list would make the thumb too small to grab. The lower bound shrinks with a very
    // short track, because `std::clamp` needs bounds in ascending order.
    length = std::clamp(length, std::min(kMinThumbLength, track), track);
    // The thumb travels only over the part of the track that it doesn't cover. With a track of 100
    // and 10 of 40 rows visible, its length is 25, and position 15 of 30 puts it at 13 + 75 * 15 /
    // 30 = 50.
    start = kArrow + (m_maxPosition > 0 ? (track - length) * m_position / m_maxPosition : 0);
}

UIScrollBar::Part UIScrollBar::GetPartAt(int x, int y) const {
    if (!Contains(x, y)) return Part::None;
    const int along = m_orientation == kVertical ? y : x;
    int start = 0, length = 0;
    GetThumb(start, length);
    if (along < kArrow) return Part::StartArrow;
    if (along >= kArrow + GetTrackLength()) return Part::EndArrow;
    if (along < start) return Part::Before;
    return along < start + length ? Part::Thumb : Part::After;
}

// --- User input

void UIScrollBar::ScrollBy(int steps) {
    if (steps != 0 && Parent() != nullptr)
        Parent()->OnScroll({.steps = steps, .isSideways = m_orientation != kVertical});
}

void UIScrollBar::ScrollByPart(Part part) {
    if (Parent() == nullptr || part == Part::None || part == Part::Thumb) return;
    const int step = part == Part::StartArrow || part == Part::Before ? -1 : 1;
    const bool isSideways = m_orientation != kVertical,
               isArrow = part == Part::StartArrow || part == Part::EndArrow;
    // The arrows of a horizontal slider move it by a page, whose size the window defines.
    Parent()->OnScroll({step, !isArrow || isSideways, isSideways});
}

void UIScrollBar::OnLBtnDown(int x, int y) {
    m_pressed = GetPartAt(x, y);
    if (m_pressed == Part::None) return;
    g_windowMgr.Mouse().SetCapture(this);
    int start = 0, length = 0;
    GetThumb(start, length);
    // Remembers where on the thumb the cursor is, so that the thumb doesn't jump to the cursor
    // when a drag begins.
    m_grab = (m_orientation == kVertical ? y : x) - start;
    m_nextRepeat = timeGetTime() + kRepeatDelay;
    Invalidate();
    ScrollByPart(m_pressed);
}

void UIScrollBar::OnMouseMove(int x, int y) {
    if (m_pressed != Part::Thumb) return;
    int start = 0, length = 0;
    GetThumb(start, length);
    const int room = GetTrackLength() - length;
    // Without room or range there is nothing to drag, and `room` is a divisor below.
    if (room <= 0 || m_maxPosition <= 0) return;
    const int wanted = std::clamp((m_orientation == kVertical ? y : x) - m_grab - kArrow, 0, room);
    // Inverts the formula of `GetThumb`, and adding half of `room` rounds to the nearest position.
    // With a room of 75, a range of 30 and `wanted` = 50, this is (1500 + 37) / 75 = 20. Only the
    // difference from the current position is sent.
    ScrollBy((wanted * m_maxPosition + room / 2) / room - m_position);
}

void UIScrollBar::OnLBtnUp(int, int) {
    if (m_pressed == Part::None) return;
    m_pressed = Part::None;
    if (g_windowMgr.Mouse().GetCapture() == this) g_windowMgr.Mouse().SetCapture(nullptr);
    Invalidate();
}

void UIScrollBar::OnProcess() {
    if (m_pressed == Part::None || m_pressed == Part::Thumb) return;
    if (!IsTimeReached(m_nextRepeat, timeGetTime())) return;
    m_nextRepeat = timeGetTime() + kRepeatInterval;
    // Scrolling stops as soon as the thumb has arrived under the cursor.
    int x = 0, y = 0;
    GetGlobalCoor(x, y);
    // `m_pressed` stays set when the cursor is elsewhere, so the repetition resumes when it
    // returns to the same part.
    if (GetPartAt(g_mouse.X() - x, g_mouse.Y() - y) == m_pressed) ScrollByPart(m_pressed);
}

// --- Drawing

void UIScrollBar::DrawArrow(int at, bool isEndArrow) {
    constexpr const char* kNames[][2] = {{"scroll1left", "scroll1right"}, {"scroll0up", "scroll0down"}};
    const bool isVertical = m_orientation == kVertical;
    const int x = isVertical ? 0 : at, y = isVertical ? at : 0;
    // The two flags serve as indices: the end arrow of a vertical bar is `kNames[1][1]`.
    const std::string name = std::string("유저인터페이스\\") + kNames[isVertical][isEndArrow] + ".bmp";
    if (const CBitmapRes* picture = GetUIBitmap(name))
        DrawBitmap(x, y, picture);
    else
        DrawButtonBox(*this, x, y, kArrow, kArrow);
}

void UIScrollBar::OnDraw() {
    const bool isVertical = m_orientation == kVertical;
    const auto box = [&](int start, int length, int inset, TextColor color) {
        if (isVertical)
            FillBox(inset, start, kThickness - 2 * inset, length, color);
        else
            FillBox(start, inset, length, kThickness - 2 * inset, color);
    };
    // The three boxes are 13, 11 and 9 pixels thick. What remains visible of the middle one is a
    // thin line along each side of the track.
    box(kArrow, GetTrackLength(), 0, GetFaceColor());
    box(kArrow, GetTrackLength(), 1, GetLineColor());
    box(kArrow, GetTrackLength(), 2, GetFaceColor());
    int start = 0, length = 0;
    GetThumb(start, length);
    if (m_maxPosition > 0) {
        box(start, length, 1, GetLineColor());
        box(start + 1, length - 2, 2, m_pressed == Part::Thumb ? GetAccentColor() : GetSelectionColor());
    }
    DrawArrow(0, false);
    DrawArrow(kArrow + GetTrackLength(), true);
}
