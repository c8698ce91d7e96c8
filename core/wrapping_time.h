// Compares times of 32-bit millisecond clocks, which wrap around. Both the program's clock and the server's
// are of this kind.
#pragma once

#include <cstdint>

// Returns the time from `from` to `to`. The result is negative if `to` is earlier.
inline std::int32_t MillisecondsBetween(std::uint32_t from, std::uint32_t to) {
    return static_cast<std::int32_t>(to - from);
}

inline bool IsTimeReached(std::uint32_t moment, std::uint32_t now) {
    return MillisecondsBetween(moment, now) >= 0;
}
