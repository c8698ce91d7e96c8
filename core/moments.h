// Moments on clocks of 32-bit milliseconds, which wrap: the program's and the server's.
#pragma once

#include <cstdint>

// From `from` to `to`; below 0 when that is the past.
inline std::int32_t MillisecondsBetween(std::uint32_t from, std::uint32_t to) {
    return static_cast<std::int32_t>(to - from);
}

inline bool HasCome(std::uint32_t moment, std::uint32_t now) { return MillisecondsBetween(moment, now) >= 0; }
