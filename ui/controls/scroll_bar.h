// Scroll bars and sliders.
#pragma once

#include "ui/window.h"

// Returns how many rows a list scrolls for a turn of the mouse wheel: one fewer than are visible, but at
// least one and at most three. Negative numbers scroll up.
int GetWheelRows(int delta, int visibleRows);

// The bar doesn't move by itself. It calls `OnScroll` of its parent when the player wants to scroll, and the
// parent then sets the new position.
class UIScrollBar : public UIWindow {
public:
    enum Orientation { kHorizontal = 0, kVertical = 1 };
    static constexpr int kThickness = 13;

    explicit UIScrollBar(Orientation orientation = kVertical) : m_orientation(orientation) {}
    void SetLength(int length);
    // The position can be from 0 to `maxPosition`, and is clamped to this range. `visible` and `total`
    // determine the length of the thumb: if 10 of 40 rows are visible, it takes a quarter of the bar.
    void SetRange(int maxPosition, int visible, int total);
    void SetPos(int position);
    int GetPos() const { return m_position; }
    // Shows which rows of a list are visible. Clamps `firstRow` to the list. Returns false if all rows are
    // visible.
    bool SetRows(int& firstRow, int visible, int total);

    void OnDraw() override;
    void OnProcess() override;  // Repeats the scrolling while an arrow is held.
    void OnLBtnDown(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;

private:
    enum class Part { None, StartArrow, EndArrow, Before, Thumb, After };
    Part GetPartAt(int x, int y) const;
    int GetTrackLength() const;  // Returns the length between the arrows.
    // Returns the position and length of the thumb, in pixels along the bar.
    void GetThumb(int& start, int& length) const;
    void ScrollByPart(Part part);
    void ScrollBy(int steps);
    void DrawArrow(int at, bool isEndArrow);

    const Orientation m_orientation;
    int m_maxPosition = 0, m_visible = 0, m_total = 0, m_position = 0;
    Part m_pressed = Part::None;
    int m_grab = 0;
    std::uint32_t m_nextRepeat = 0;  // In milliseconds.
};
