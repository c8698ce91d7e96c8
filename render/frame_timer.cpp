#include "render/frame_timer.h"

#include <algorithm>
#include <cstdint>

#include "platform/clock.h"

bool g_fixedStep = true;

namespace {
std::uint32_t g_start = 0;
std::uint32_t g_period = 16;  // milliseconds
}  // namespace

void ResetFrameTimer() { g_start = timeGetTime(); }

void StartFrameTimer(int stepsPerSecond) {
    g_start = timeGetTime();
    g_period = 1000u / static_cast<std::uint32_t>(stepsPerSecond);
}

int GetFrameTicks() {
    const std::uint32_t steps = (timeGetTime() - g_start) / g_period;
    g_start += steps * g_period;
    return static_cast<int>(g_fixedStep ? steps : std::min(steps, 1u));
}
