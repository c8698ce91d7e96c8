#include "render/frame_timer.h"

#include <algorithm>
#include <cstdint>
#include <utility>

#include "platform/clock.h"

bool g_fixedStep = true;

namespace {
// In microseconds. `g_period` is the length of a tick. `g_before` and `g_after` are the times of the game's
// state before and after the newest ticks.
std::int64_t g_period = kTickTime * 1000;
std::int64_t g_before = 0, g_after = 0;
FrameTiming g_timing;
}  // namespace

void ResetFrameTimer() {
    g_before = g_after = platform::Microseconds();
    g_timing.progress = 1;
    g_timing.behind = 0;
    g_timing.due = 1;
}

void StartFrameTimer(int stepsPerSecond) {
    g_period = 1000 / stepsPerSecond * 1000;
    ResetFrameTimer();
}

int GetFrameTicks() {
    constexpr int kStandstill = 10;
    const std::int64_t now = platform::Microseconds();
    const std::int64_t steps = std::max<std::int64_t>((now - g_after + g_period - 1) / g_period, 0);
    if (steps > 0) {
        g_before = std::exchange(g_after, g_after + steps * g_period);
        // After a standstill, the ticks start again at the current time.
        if (steps > kStandstill) g_after = now;
        ++g_timing.steps;
    }
    if (g_after > g_before) {
        const auto passed = static_cast<float>(now - g_before);
        g_timing.progress = std::clamp(passed / static_cast<float>(g_after - g_before), 0.0f, 1.0f);
    }
    g_timing.behind =
        std::clamp(static_cast<float>(g_after - now) / static_cast<float>(g_period), 0.0f, 1.0f);
    g_timing.due = static_cast<int>(g_fixedStep ? steps : std::min<std::int64_t>(steps, 1));
    return g_timing.due;
}

TickClockScope::TickClockScope() { platform::FreezeClock(static_cast<std::uint32_t>(g_after / 1000)); }
TickClockScope::~TickClockScope() { platform::UnfreezeClock(); }

const FrameTiming& GetFrameTiming() { return g_timing; }
