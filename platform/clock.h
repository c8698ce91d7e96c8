// Time. Milliseconds count from the start of the program and wrap after 49 days, as the game's code expects.
#pragma once

#include <cstdint>

namespace platform {

std::uint32_t Milliseconds();
std::int64_t Microseconds();  // goes on while that is held
// Holds `Milliseconds` at a moment that may lie a little ahead, as `Microseconds` counts. Let go, it waits
// there for the real time.
void HoldClock(std::uint32_t milliseconds);
void ReleaseClock();
void LeapClock(std::uint32_t milliseconds);  // `Milliseconds` goes on from so much later, and stays ahead
void SleepMilliseconds(std::uint32_t ms);

struct LocalTime {
    int year = 0, month = 0, day = 0;  // month 1 to 12
    int dayOfWeek = 0;                 // 0 is Sunday
    int hour = 0, minute = 0, second = 0, millisecond = 0;
};
LocalTime Now();
LocalTime ToLocalTime(std::int64_t secondsSince1970);
// Parts past their range carry over: day 32 is the next month.
std::int64_t FromLocalTime(const LocalTime& time);
std::int64_t SecondsSince1970();

// Tests put their own time here, which dates follow, too; null brings the real clock back. Meanwhile no
// picture waits for its turn.
void SetClockForTests(std::uint32_t (*milliseconds)());
bool HasTestClock();

}  // namespace platform

// The name that the game's code uses.
inline std::uint32_t timeGetTime() { return platform::Milliseconds(); }
