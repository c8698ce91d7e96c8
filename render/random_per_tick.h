// Random numbers for things that tremble or flicker. They change once per logic tick, so things flicker
// equally fast at any frame rate. All frames between two ticks get the same numbers.
#pragma once

#include <cstdint>
#include <cstdlib>

#include "render/frame_timer.h"

class RandomPerTick {
public:
    // Call this in each frame before you take the first number.
    RandomPerTick& RestartForFrame() {
        if (const unsigned steps = GetFrameTiming().steps; steps != m_steps) {
            m_steps = steps;
            m_first = static_cast<std::uint32_t>(std::rand()) % (kModulus - 1) + 1;
        }
        m_last = m_first;
        return *this;
    }
    // From 0 to `limit` - 1.
    int Below(int limit) { return static_cast<int>(Next() % static_cast<std::uint32_t>(limit)); }
    float Between(float least, float most) {
        return least + (most - least) * static_cast<float>(Next()) / static_cast<float>(kModulus);
    }

private:
    // The modulus of a Lehmer generator, which produces the random numbers.
    static constexpr std::uint32_t kModulus = 0x7fffffff;
    std::uint32_t Next() {
        return m_last = static_cast<std::uint32_t>(std::uint64_t{m_last} * 48271 % kModulus);
    }

    unsigned m_steps = 0;
    std::uint32_t m_first = 1, m_last = 1;
};
