// Numbers the states of what windows show. A state gets a number that no earlier one had, in any list, so who
// has shown a number needs nobody to tell him of a change: he compares.
#pragma once

#include <cstdint>

inline std::uint32_t NextRevision() {
    static std::uint32_t last = 0;
    return ++last;
}
