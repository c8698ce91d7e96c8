// Distorts the whole frame while the player's character is dazed.
#pragma once

#include <cstdint>
#include <vector>

#include "render/random_per_tick.h"

class ScreenDistortion {
public:
    // clang-format off
    enum Kind { kTear = 0, kTearAside = 1, kWave = 2 };
    // clang-format on

    // A tear breaks the frame into horizontal stripes, which grow thicker and then thinner again. This
    // happens `count` times. A wave with any `count` above 0 goes on until `Stop`.
    void Start(Kind kind, int count) { m_kind = kind, m_count = count; }
    void Stop() { m_count = 0; }
    bool IsActive() const { return m_count > 0; }

    // Distorts the pixels, whose top row comes first. `steps` is the number of logic ticks since the last
    // frame.
    void Apply(std::uint32_t* pixels, int width, int height, int steps);

private:
    void Wave(std::uint32_t* pixels, int width, int height);
    void Tear(std::uint32_t* pixels, int width, int height);

    Kind m_kind = kTear;
    int m_count = 0;
    // For a wave, its angle in degrees. For a tear, a number from 2 to 16 that determines how thick the
    // stripes are.
    int m_phase = 2;
    std::vector<std::uint32_t> m_row;  // A copy of one row.
    RandomPerTick m_random;
};

extern ScreenDistortion g_screenDistortion;
