// Bars that show a value as part of its maximum, such as HP.
#pragma once

#include "ui/window.h"

class UIBarGraph : public UIWindow {
public:
    void SetValue(float percent);  // From 0 to 100.
    void SetColor(TextColor color);
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

protected:
    void DrawBar(float ratio, TextColor color);  // `ratio` is from 0 to 1.

    float m_percent = 0;
    TextColor m_color = Rgb(0x5a, 0x79, 0xb5);
};

// A bar with the percentage written on it.
class UIBarGraph2 : public UIBarGraph {
public:
    void OnDraw() override;
};

// A bar that reads its value and maximum through pointers in every frame, and redraws itself when they
// change.
class UIBarGraph3 : public UIBarGraph {
public:
    void SetValuePointers(const int* current, const int* maximum);
    void OnProcess() override;
    void OnDraw() override;

protected:
    virtual float GetRatio() const;  // Returns 0 to 1. Without pointers or a maximum, returns 0.

    const int* m_current = nullptr;
    const int* m_maximum = nullptr;

private:
    int m_drawnCurrent = 0, m_drawnMaximum = 0;
};

// A bar that turns red below 25 %, unless the warning is off. A tool tip shows the percentage.
class UIBarGraph4 : public UIBarGraph3 {
public:
    void SetWarning(bool on) { m_warns = on; }
    bool ShouldDoHitTest() const override { return true; }
    void OnDraw() override;
    void OnMouseHover(int x, int y) override;

protected:
    bool m_warns = true;
};

// Bars for the HP and SP of the player and the companions.
class UIBarGraphPlayerHp : public UIBarGraph3 {
public:
    void OnDraw() override;
};
class UIBarGraphPlayerSp : public UIBarGraph3 {
public:
    void OnDraw() override;
};
