// Buttons that take each other's place, as "Start" and "Stop" do: who presses twice means the first one only.
#pragma once

#include <cstdint>

#include "platform/clock.h"

class DoubleClick {
public:
    // Whether a press at that place of the window is the second of a double click.
    bool IsSecondClick(int place) {
        constexpr std::uint32_t kLongest = 500;  // milliseconds
        const std::uint32_t now = timeGetTime();
        const bool isSecond = place == m_place && now - m_pressedAt < kLongest;
        m_place = place;
        m_pressedAt = now;
        return isSecond;
    }

private:
    int m_place = -1;  // none yet
    std::uint32_t m_pressedAt = 0;
};
