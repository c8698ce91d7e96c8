#include "platform/frame_pace.h"

#include <chrono>
#include <thread>

#include "platform/clock.h"

namespace platform {

void FramePace::Wait(int picturesASecond) {
    if (HasTestClock()) return;
    // A touch shorter than the display's own, also where it shows 59.94 and says 59: so that one leads.
    const std::int64_t period = 1'000'000 / (picturesASecond + 1);
    m_due += period;
    const std::int64_t now = Microseconds();
    if (m_due > now)
        std::this_thread::sleep_for(std::chrono::microseconds(m_due - now));
    else if (now - m_due > period)
        m_due = now;  // more than a picture late: that is not made up for
}

}  // namespace platform
