/*
 * Derives the program's time from the boot clock, or from a test's clock if one is set, and
 * converts between seconds and local dates. `Microseconds` picks the source, and `Milliseconds`
 * cuts it to 32 bits and applies the shared state for freezing and advancing. The date ignores
 * both of these.
 */
#include "platform/clock.h"

#include <atomic>
#include <chrono>
#include <ctime>
#include <thread>

namespace platform {

namespace {
std::uint32_t (*g_testClock)() = nullptr;

// Also counts while the machine sleeps, as the server's clock does.
std::int64_t MicrosecondsSinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::int64_t{time.tv_sec} * 1'000'000 + time.tv_nsec / 1000;
}
const std::int64_t g_start = MicrosecondsSinceBoot();

// Atomic, because other threads read the clock, too.
std::atomic<std::uint32_t> g_frozenTime = 0;  // The time at which the clock stands or last stood still.
std::atomic<bool> g_isFrozen = false;
std::atomic<std::uint32_t> g_advancedBy = 0;
}  // namespace

std::int64_t Microseconds() {
    return g_testClock != nullptr ? std::int64_t{g_testClock()} * 1000 : MicrosecondsSinceBoot() - g_start;
}

std::uint32_t Milliseconds() {
    constexpr std::int32_t kMostAhead = 1000;
    const std::uint32_t moment = g_frozenTime;
    if (g_isFrozen) return moment + g_advancedBy;
    const auto now = static_cast<std::uint32_t>(Microseconds() / 1000);
    // As a signed difference, this survives the wraparound: moment 5 and now 4294967290 give 11.
    const auto ahead = static_cast<std::int32_t>(moment - now);
    // Keeps time from jumping back after unfreezing: with moment 5200 and now 5000, the result
    // stays 5200 for 200 ms. A moment a second or more ahead is dropped.
    return (ahead > 0 && ahead < kMostAhead ? moment : now) + g_advancedBy;
}

void FreezeClock(std::uint32_t milliseconds) {
    g_frozenTime = milliseconds;
    g_isFrozen = true;
}
void UnfreezeClock() { g_isFrozen = false; }
void AdvanceClock(std::uint32_t milliseconds) { g_advancedBy += milliseconds; }

void SetClockForTests(std::uint32_t (*milliseconds)()) {
    g_testClock = milliseconds;
    g_isFrozen = false;
    g_advancedBy = 0;
    // Needs the new `g_testClock`. It replaces the old frozen time, which could otherwise hold up
    // the new clock.
    g_frozenTime = static_cast<std::uint32_t>(Microseconds() / 1000);
}
bool HasTestClock() { return g_testClock != nullptr; }

void SleepMilliseconds(std::uint32_t ms) { std::this_thread::sleep_for(std::chrono::milliseconds(ms)); }

LocalTime ToLocalTime(std::int64_t secondsSince1970) {
    const std::time_t seconds = secondsSince1970;
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_wday,
            parts.tm_hour,        parts.tm_min,     parts.tm_sec};
}

std::int64_t FromLocalTime(const LocalTime& time) {
    std::tm parts{};
    parts.tm_year = time.year - 1900;
    parts.tm_mon = time.month - 1;
    parts.tm_mday = time.day;
    parts.tm_hour = time.hour;
    parts.tm_min = time.minute;
    parts.tm_sec = time.second;
    // Lets `mktime` find out whether summer time applies on that date. It ignores `dayOfWeek`, and
    // returns -1 on failure.
    parts.tm_isdst = -1;
    return std::mktime(&parts);
}

std::int64_t SecondsSince1970() {
    constexpr std::int64_t kTestStart = 1'700'000'000;  // A day in November 2023.
    if (g_testClock != nullptr) return kTestStart + g_testClock() / 1000;
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::seconds>(now).count();
}

LocalTime Now() { return ToLocalTime(SecondsSince1970()); }

}  // namespace platform
