// The clock and the date. `Milliseconds` counts from the start of the program and wraps around after 49 days,
// as the game's code expects.
#pragma once

#include <cstdint>

namespace platform {

std::uint32_t Milliseconds();
std::int64_t Microseconds();  // Never stands still, in contrast to `Milliseconds`.
// Stops `Milliseconds` at a time that may lie slightly in the future. After `UnfreezeClock`, it stays there
// until the real time has caught up.
void FreezeClock(std::uint32_t milliseconds);
void UnfreezeClock();
void AdvanceClock(std::uint32_t milliseconds);  // Adds this to all later results of `Milliseconds`.
void SleepMilliseconds(std::uint32_t ms);

struct LocalTime {
    int year = 0, month = 0, day = 0;  // Months are 1 to 12.
    int dayOfWeek = 0;                 // 0 is Sunday.
    int hour = 0, minute = 0, second = 0;
};
LocalTime Now();
LocalTime ToLocalTime(std::int64_t secondsSince1970);
// Values out of range carry over: 32 January is 1 February.
std::int64_t FromLocalTime(const LocalTime& time);
std::int64_t SecondsSince1970();

// Replaces the real clock and date by the clock of a test. Null brings the real ones back. With a test clock,
// frames follow each other without waiting for the display.
void SetClockForTests(std::uint32_t (*milliseconds)());
bool HasTestClock();

}  // namespace platform

// The name that the game's code uses.
inline std::uint32_t timeGetTime() { return platform::Milliseconds(); }
