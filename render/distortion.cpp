#include "render/distortion.h"

#include <algorithm>

#include "render/math3d.h"

ScreenDistortion g_screenDistortion;

void ScreenDistortion::Apply(std::uint32_t* pixels, int width, int height, int steps) {
    // The first and the last value of `m_phase` during a tear. The phase determines how thick the stripes are
    // (see `Tear`).
    constexpr int kFirst = 2, kLast = 16;
    m_row.resize(width);
    if (m_kind == kWave) {
        m_phase = (m_phase + 7 * steps) % 360;
        return Wave(pixels, width, height);
    }
    m_phase = std::clamp(m_phase & ~1, kFirst, kLast);  // After a wave, `m_phase` can have any value.
    Tear(pixels, width, height);
    for (; steps > 0 && IsActive(); --steps) {
        m_phase += 2;
        if (m_phase <= kLast) continue;
        m_phase = kFirst;
        --m_count;
    }
}

// Shifts each row sideways. The uncovered part of a row keeps its old pixels.
void ScreenDistortion::Wave(std::uint32_t* pixels, int width, int height) {
    int angle = m_phase;
    for (int y = height - 1; y >= 0; --y, angle = (angle + 2) % 360) {
        const int offset = static_cast<int>(SinDeg(angle) * static_cast<float>(width) * 0.01f);
        std::uint32_t* row = pixels + std::size_t{1} * y * width;
        std::copy_n(row, width, m_row.begin());
        if (offset > 0)
            std::copy(m_row.begin(), m_row.end() - offset, row + offset);
        else
            std::copy(m_row.begin() - offset, m_row.end(), row);
    }
}

// Keeps only every `band`th row and repeats it in the rows above it. With `kTearAside`, each of these rows is
// also shifted by a random amount.
void ScreenDistortion::Tear(std::uint32_t* pixels, int width, int height) {
    const int band = m_phase <= 10 ? m_phase : 20 - m_phase;
    RandomPerTick& random = m_random.RestartForFrame();
    std::copy_n(pixels + std::size_t{1} * (height - 1) * width, width, m_row.begin());
    for (int y = height - 1; y >= 0; --y) {
        std::uint32_t* row = pixels + std::size_t{1} * y * width;
        if (y % band == 0) {
            std::copy_n(row, width, m_row.begin());
            continue;
        }
        const int aside = m_kind == kTearAside ? std::min(random.Below(8) * 4, width) : 0;
        std::copy(m_row.begin(), m_row.end() - aside, row + aside);
    }
}
