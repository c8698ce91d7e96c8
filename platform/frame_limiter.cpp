#include "platform/frame_limiter.h"

#include <chrono>
#include <thread>

#include "platform/clock.h"

namespace platform {

void FrameLimiter::Wait(int framesPerSecond) {
    if (HasTestClock()) return;
    // Slightly shorter than the display's own period, so that the display sets the pace. That also holds for
    // a display that has 59.94 Hz and reports 59.
    const std::int64_t period = 1'000'000 / (framesPerSecond + 1);
    m_due += period;
    const std::int64_t now = Microseconds();
    if (m_due > now)
        std::this_thread::sleep_for(std::chrono::microseconds(m_due - now));
    else if (now - m_due > period)
        m_due = now;  // More than a frame late. The lost time isn't made up for.
}

}  // namespace platform
