#include "platform/clock.h"

#include <chrono>
#include <ctime>
#include <thread>

namespace platform {

namespace {
std::uint32_t (*g_testClock)() = nullptr;
const auto g_start = std::chrono::steady_clock::now();

std::int64_t MillisecondsSince1970() {
    constexpr std::int64_t kTestStart = 1'700'000'000'000;  // a day of November 2023
    if (g_testClock != nullptr) return kTestStart + g_testClock();
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}
}  // namespace

std::int64_t Microseconds() {
    const auto passed = std::chrono::steady_clock::now() - g_start;
    return std::chrono::duration_cast<std::chrono::microseconds>(passed).count();
}

std::uint32_t Milliseconds() {
    return g_testClock != nullptr ? g_testClock() : static_cast<std::uint32_t>(Microseconds() / 1000);
}

void SetClockForTests(std::uint32_t (*milliseconds)()) { g_testClock = milliseconds; }
bool HasTestClock() { return g_testClock != nullptr; }

void SleepMilliseconds(std::uint32_t ms) { std::this_thread::sleep_for(std::chrono::milliseconds(ms)); }

LocalTime ToLocalTime(std::int64_t secondsSince1970) {
    const std::time_t seconds = secondsSince1970;
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_wday,
            parts.tm_hour,        parts.tm_min,     parts.tm_sec,  0};
}

std::int64_t FromLocalTime(const LocalTime& time) {
    std::tm parts{};
    parts.tm_year = time.year - 1900;
    parts.tm_mon = time.month - 1;
    parts.tm_mday = time.day;
    parts.tm_hour = time.hour;
    parts.tm_min = time.minute;
    parts.tm_sec = time.second;
    parts.tm_isdst = -1;
    return std::mktime(&parts);
}

std::int64_t SecondsSince1970() { return MillisecondsSince1970() / 1000; }

LocalTime Now() {
    const std::int64_t ms = MillisecondsSince1970();
    LocalTime time = ToLocalTime(ms / 1000);
    time.millisecond = static_cast<int>(ms % 1000);
    return time;
}

}  // namespace platform
