// Bends the finished picture while the player's character is dazed.
#pragma once

#include <cstdint>
#include <vector>

#include "render/ticked_lots.h"

class ScreenDistortion {
public:
    // clang-format off
    enum Kind { kTear = 0, kTearAside = 1, kWave = 2 };
    // clang-format on

    // `count` is how often the picture tears; a wave lasts until it is started anew with a count of 0.
    void Start(Kind kind, int count) { m_kind = kind, m_count = count; }
    void Stop() { m_count = 0; }
    bool IsActive() const { return m_count > 0; }

    // Changes the picture, rows from the top, and goes on by so many steps.
    void Apply(std::uint32_t* pixels, int width, int height, int steps);

private:
    void Wave(std::uint32_t* pixels, int width, int height);
    void Tear(std::uint32_t* pixels, int width, int height);

    Kind m_kind = kTear;
    int m_count = 0;
    int m_phase = 2;                   // degrees of the wave, or the step of the tearing
    std::vector<std::uint32_t> m_row;  // a copy
    TickedLots m_lots;
};

extern ScreenDistortion g_screenDistortion;
