// Interpolates values that change only once per tick, for the frames between two ticks. Call `Interpolate`
// with the newest value in each frame.
#pragma once

#include <cstdint>
#include <cstdlib>

#include "core/vector.h"
#include "render/frame_timer.h"

// The type T needs the functions `Lerp` and `IsJump`, such as those for `Vec3` below.
template <typename T>
class Interpolated {
public:
    T Interpolate(const T& now) {
        const FrameTiming& time = GetFrameTiming();
        if (time.steps != m_steps) {
            m_before = time.steps == m_steps + 1 ? m_shown : now;
            m_steps = time.steps;
        }
        if (IsJump(m_before, now)) m_before = now;
        m_shown = now;
        return time.progress < 1 ? Lerp(m_before, now, time.progress) : now;
    }
    // Call this if the next value must not be interpolated, because it doesn't continue the last ones.
    void Reset() { m_steps = 0; }

private:
    T m_before{}, m_shown{};
    unsigned m_steps = 0;
};

inline Vec3 Lerp(const Vec3& from, const Vec3& to, float way) { return from + (to - from) * way; }

// Returns whether an object was moved to a distant position at once. Such a change isn't interpolated.
inline bool IsJump(const Vec3& from, const Vec3& to) {
    constexpr float kFarthest = 15;  // Three cells. No object walks or flies so far in one tick.
    const Vec3 way = to - from;
    return way.Dot(way) > kFarthest * kFarthest;
}

struct Zoom {
    float factor = 1;
};
inline Zoom Lerp(Zoom from, Zoom to, float way) { return {from.factor + (to.factor - from.factor) * way}; }
inline bool IsJump(Zoom /*from*/, Zoom /*to*/) { return false; }

struct ArgbColor {
    std::uint32_t argb = 0xffffffff;
};
inline ArgbColor Lerp(ArgbColor from, ArgbColor to, float way) {
    // A colour that changes by more than this in one tick is meant to flicker, so it isn't interpolated.
    constexpr int kMost = 127;
    if (from.argb == to.argb) return to;
    ArgbColor color{0};
    for (int shift = 0; shift < 32; shift += 8) {
        const int before = static_cast<int>(from.argb >> shift & 0xff);
        const int change = static_cast<int>(to.argb >> shift & 0xff) - before;
        if (std::abs(change) > kMost) return to;
        const int part = before + static_cast<int>(static_cast<float>(change) * way);
        color.argb |= static_cast<std::uint32_t>(part) << shift;
    }
    return color;
}
inline bool IsJump(ArgbColor /*from*/, ArgbColor /*to*/) { return false; }
