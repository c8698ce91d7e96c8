// A bar on which the player chooses a value from 0 up.
#pragma once

#include <functional>

#include "ui/window.h"

class UIScrollBar;

class UISlider : public UIWindow {
public:
    // Its ends, and a click beside the thumb, change the value by `step`. `changed` hears of all that the
    // player does.
    void Setup(int highest, int step, std::function<void(int value)> changed);
    void SetValue(int value);

    void OnCreate(int width, int height) override;
    int OnScroll(const UIScroll& scroll) override;

private:
    UIScrollBar* m_bar = nullptr;
    int m_step = 1;
    std::function<void(int)> m_changed;
};
