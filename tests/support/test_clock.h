// Replaces the program's clock by one that stands still until the test moves it.
#pragma once

#include "platform/clock.h"

class TestClock {
public:
    explicit TestClock(std::uint32_t start) {
        now = start;
        platform::SetClockForTests([] { return now; });
    }
    ~TestClock() { platform::SetClockForTests(nullptr); }
    TestClock(const TestClock&) = delete;
    TestClock& operator=(const TestClock&) = delete;

    static inline std::uint32_t now = 0;  // In milliseconds.
};
