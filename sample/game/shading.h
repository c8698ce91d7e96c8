// Helpers for painting textures and landscapes: colours as red, green and blue from 0 to 1, and random noise.
#pragma once

#include <cstdint>

#include "core/vector.h"
#include "sample/game/painter.h"

Vec3 Blend(Vec3 a, Vec3 b, float share);  // `share` is the share of b, from 0 to 1.
Color ToColor(Vec3 light, float alpha = 1);
Vec3 ToLight(Color color);

// Returns 0 up to `from`, 1 beyond `to`, and a soft transition between them. If `to` is the smaller one, the
// result is 1 below `to` and 0 above `from`.
float SmoothStep(float from, float to, float value);

// Smooth random noise from 0 to 1. A position always has the same value.
class Noise {
public:
    // The noise repeats after `period` units. 0: never.
    explicit Noise(unsigned seed, int period = 0) : m_seed(seed * 0x9e3779b9u), m_period(period) {}

    float At(float x, float y) const { return GetSmoothNoise(x, y, m_period); }
    // Returns the sum of several layers of noise, from 0 to 1. Each layer is half as strong as the layer
    // before, and its spots are half as large.
    float FractalAt(float x, float y, int layers) const;

private:
    float GetSmoothNoise(float x, float y, int period) const;
    float GetCornerValue(int x, int y, int period) const;

    std::uint32_t m_seed;
    int m_period;
};
