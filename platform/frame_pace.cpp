#include "platform/frame_pace.h"

#include <chrono>
#include <thread>

#include "platform/clock.h"

namespace platform {

void FramePace::Wait() {
    if (HasTestClock()) return;
    // A touch shorter than a picture of a 60 Hz display: where that one waits for itself, it leads.
    constexpr std::int64_t kPeriod = 16'600;
    m_due += kPeriod;
    const std::int64_t now = Microseconds();
    if (m_due > now)
        std::this_thread::sleep_for(std::chrono::microseconds(m_due - now));
    else if (now - m_due > kPeriod)
        m_due = now;  // more than a picture late: that is not made up for
}

}  // namespace platform
