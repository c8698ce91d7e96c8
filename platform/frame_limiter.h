// Limits the frame rate to that of the display if the graphics driver doesn't do so. Only for platform/.
#pragma once

#include <cstdint>

namespace platform {

class FrameLimiter {
public:
    void Wait(int framesPerSecond);  // Waits until the next frame is due.

private:
    std::int64_t m_due = 0;  // When the next frame is due, in microseconds.
};

}  // namespace platform
