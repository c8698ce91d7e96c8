// For platform/ itself: keeps the game at 60 pictures a second where no display holds it back.
#pragma once

#include <cstdint>

namespace platform {

class FramePace {
public:
    void Wait();  // until the next picture is due

private:
    std::int64_t m_due = 0;  // microseconds
};

}  // namespace platform
