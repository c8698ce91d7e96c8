// For platform/ itself: keeps the game at as many pictures as the display shows where that one holds nobody
// back.
#pragma once

#include <cstdint>

namespace platform {

class FramePace {
public:
    void Wait(int picturesASecond);  // until the next picture is due

private:
    std::int64_t m_due = 0;  // microseconds
};

}  // namespace platform
