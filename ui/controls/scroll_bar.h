// Scroll bars and sliders.
#pragma once

#include "ui/window.h"

// How far the mouse wheel moves a list, below 0 up: a row less than are in sight, and three at most.
int GetWheelRows(int delta, int visibleRows);

// Its parent decides: it hears by `OnScroll` how far the player wants to go, and then sets the position.
class UIScrollBar : public UIWindow {
public:
    enum Orientation { kHorizontal = 0, kVertical = 1 };
    static constexpr int kThickness = 13;

    explicit UIScrollBar(Orientation orientation = kVertical) : m_orientation(orientation) {}
    void SetLength(int length);
    void SetRange(int maxPosition, int visible, int total);  // the position stays within it
    void SetPos(int position);
    int GetPos() const { return m_position; }
    // For a list that begins with `firstRow`, which is kept within it. True: not all rows are in sight.
    bool SetRows(int& firstRow, int visible, int total);

    void OnDraw() override;
    void OnProcess() override;  // a held arrow repeats
    void OnLBtnDown(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;

private:
    enum class Part { None, Lower, Raise, Before, Thumb, After };
    Part GetPartAt(int x, int y) const;
    int GetTrackLength() const;                    // between the arrows
    void GetThumb(int& start, int& length) const;  // along the bar
    void Send(Part part);
    void ScrollBy(int steps);
    void DrawArrow(int at, bool isRaising);

    const Orientation m_orientation;
    int m_maxPosition = 0, m_visible = 0, m_total = 0, m_position = 0;
    Part m_pressed = Part::None;
    int m_grab = 0;
    std::uint32_t m_nextRepeat = 0;  // milliseconds
};
