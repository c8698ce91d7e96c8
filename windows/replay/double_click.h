// For buttons that replace each other, such as "Start" and "Stop". Without this, a double click would press
// both.
#pragma once

#include <cstdint>

#include "platform/clock.h"

class DoubleClick {
public:
    // Call this for each click on a button that another one can replace. `place` is any number that the
    // buttons at the same position share. If this returns true, the click is the second one of a double
    // click: ignore it.
    bool IsSecondClick(int place) {
        constexpr std::uint32_t kLongest = 500;  // In milliseconds.
        const std::uint32_t now = timeGetTime();
        const bool isSecond = place == m_place && now - m_pressedAt < kLongest;
        m_place = place;
        m_pressedAt = now;
        return isSecond;
    }

private:
    int m_place = -1;  // -1: no button was pressed yet.
    std::uint32_t m_pressedAt = 0;
};
