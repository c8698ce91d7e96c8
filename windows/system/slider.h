// A horizontal bar on which the player chooses a value between 0 and a maximum.
#pragma once

#include <functional>

#include "ui/window.h"

class UIScrollBar;

class UISlider : public UIWindow {
public:
    // The arrows at both ends change the value by `step`, and so does a click beside the thumb. `changed` is
    // called when the player has changed the value, but not by `SetValue`.
    void Setup(int highest, int step, std::function<void(int value)> changed);
    void SetValue(int value);

    void OnCreate(int width, int height) override;
    int OnScroll(const UIScroll& scroll) override;

private:
    UIScrollBar* m_bar = nullptr;
    int m_step = 1;
    std::function<void(int)> m_changed;
};
