#include "ui/controls/scroll_bar.h"

#include <algorithm>

#include "core/bitmap_res.h"
#include "core/moments.h"
#include "platform/clock.h"
#include "render/mouse.h"
#include "ui/controls/control_look.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kArrow = UIScrollBar::kThickness;  // each end has one
constexpr int kShortestThumb = 9;
constexpr std::uint32_t kFirstRepeat = 400;  // milliseconds that an arrow is held before it repeats
constexpr std::uint32_t kRepeat = 60;

}  // namespace

int GetWheelRows(int delta, int visibleRows) {
    constexpr int kNotch = 120, kMostRows = 3;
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
    SetRange(last, visible, total);
    SetPos(firstRow);
    return last > 0;
}

// --- Geometry, along the bar

int UIScrollBar::GetTrackLength() const { return std::max(0, std::max(m_width, m_height) - 2 * kArrow); }

void UIScrollBar::GetThumb(int& start, int& length) const {
    const int track = GetTrackLength();
    length = m_total > 0 ? track * std::min(m_visible, m_total) / m_total : track;
    length = std::clamp(length, std::min(kShortestThumb, track), track);
    start = kArrow + (m_maxPosition > 0 ? (track - length) * m_position / m_maxPosition : 0);
}

UIScrollBar::Part UIScrollBar::GetPartAt(int x, int y) const {
    if (!Contains(x, y)) return Part::None;
    const int along = m_orientation == kVertical ? y : x;
    int start = 0, length = 0;
    GetThumb(start, length);
    if (along < kArrow) return Part::Lower;
    if (along >= kArrow + GetTrackLength()) return Part::Raise;
    if (along < start) return Part::Before;
    return along < start + length ? Part::Thumb : Part::After;
}

// --- The player's doings

void UIScrollBar::ScrollBy(int steps) {
    if (steps != 0 && Parent() != nullptr)
        Parent()->OnScroll({.steps = steps, .isSideways = m_orientation != kVertical});
}

void UIScrollBar::Send(Part part) {
    if (Parent() == nullptr || part == Part::None || part == Part::Thumb) return;
    const int step = part == Part::Lower || part == Part::Before ? -1 : 1;
    const bool isSideways = m_orientation != kVertical, isArrow = part == Part::Lower || part == Part::Raise;
    // An arrow of a slider lowers or raises it by its window's own step.
    Parent()->OnScroll({step, !isArrow || isSideways, isSideways});
}

void UIScrollBar::OnLBtnDown(int x, int y) {
    m_pressed = GetPartAt(x, y);
    if (m_pressed == Part::None) return;
    g_windowMgr.Mouse().SetCapture(this);
    int start = 0, length = 0;
    GetThumb(start, length);
    m_grab = (m_orientation == kVertical ? y : x) - start;
    m_nextRepeat = timeGetTime() + kFirstRepeat;
    Invalidate();
    Send(m_pressed);
}

void UIScrollBar::OnMouseMove(int x, int y) {
    if (m_pressed != Part::Thumb) return;
    int start = 0, length = 0;
    GetThumb(start, length);
    const int room = GetTrackLength() - length;
    if (room <= 0 || m_maxPosition <= 0) return;
    const int wanted = std::clamp((m_orientation == kVertical ? y : x) - m_grab - kArrow, 0, room);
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
    if (!HasCome(m_nextRepeat, timeGetTime())) return;
    m_nextRepeat = timeGetTime() + kRepeat;
    // It stops under the cursor: the thumb arrives there.
    int x = 0, y = 0;
    GetGlobalCoor(x, y);
    if (GetPartAt(g_mouse.X() - x, g_mouse.Y() - y) == m_pressed) Send(m_pressed);
}

// --- Its look

void UIScrollBar::DrawArrow(int at, bool isRaising) {
    constexpr const char* kNames[][2] = {{"scroll1left", "scroll1right"}, {"scroll0up", "scroll0down"}};
    const bool isVertical = m_orientation == kVertical;
    const int x = isVertical ? 0 : at, y = isVertical ? at : 0;
    const std::string name = std::string("유저인터페이스\\") + kNames[isVertical][isRaising] + ".bmp";
    if (const CBitmapRes* picture = GetUIBitmap(name))
        DrawBitmap(x, y, picture);
    else
        DrawKeyBox(*this, x, y, kArrow, kArrow);
}

void UIScrollBar::OnDraw() {
    const bool isVertical = m_orientation == kVertical;
    const auto box = [&](int start, int length, int inset, TextColor color) {
        if (isVertical)
            FillBox(inset, start, kThickness - 2 * inset, length, color);
        else
            FillBox(start, inset, length, kThickness - 2 * inset, color);
    };
    box(kArrow, GetTrackLength(), 0, FaceColor());
    box(kArrow, GetTrackLength(), 1, LineColor());
    box(kArrow, GetTrackLength(), 2, FaceColor());
    int start = 0, length = 0;
    GetThumb(start, length);
    if (m_maxPosition > 0) {
        box(start, length, 1, LineColor());
        box(start + 1, length - 2, 2, m_pressed == Part::Thumb ? AccentColor() : ChosenColor());
    }
    DrawArrow(0, false);
    DrawArrow(kArrow + GetTrackLength(), true);
}
