// Bars that show how much of something there is.
#pragma once

#include "ui/window.h"

class UIBarGraph : public UIWindow {
public:
    void SetValue(float percent);  // 0 to 100
    void SetColor(TextColor color);
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

protected:
    void DrawBar(float ratio, TextColor color);  // 0 to 1

    float m_percent = 0;
    TextColor m_color = Rgb(0x5a, 0x79, 0xb5);
};

// With the percentage written on it.
class UIBarGraph2 : public UIBarGraph {
public:
    void OnDraw() override;
};

// Reads a current value and its maximum where they are kept, and draws itself anew when they change.
class UIBarGraph3 : public UIBarGraph {
public:
    void SetValuePointers(const int* current, const int* maximum);
    void OnProcess() override;
    void OnDraw() override;

protected:
    virtual float GetRatio() const;  // 0 to 1; 0 without values or a maximum

    const int* m_current = nullptr;
    const int* m_maximum = nullptr;

private:
    int m_drawnCurrent = 0, m_drawnMaximum = 0;
};

// Red below 25 % unless its warning is off; hovering it shows the percentage.
class UIBarGraph4 : public UIBarGraph3 {
public:
    void SetWarning(bool on) { m_warns = on; }
    bool ShouldDoHitTest() const override { return true; }
    void OnDraw() override;
    void OnMouseHover(int x, int y) override;

protected:
    bool m_warns = true;
};

// The player's and the companions' points, each in its colour.
class UIBarGraphPlayerHp : public UIBarGraph3 {
public:
    void OnDraw() override;
};
class UIBarGraphPlayerSp : public UIBarGraph3 {
public:
    void OnDraw() override;
};
