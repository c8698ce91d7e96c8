// What landscapes are painted with: light as red, green and blue from 0 to 1, and random hills.
#pragma once

#include <cstdint>

#include "core/vector.h"
#include "sample/game/painter.h"

Vec3 Blend(Vec3 a, Vec3 b, float share);  // share of b: 0 to 1
Color ToColor(Vec3 light, float alpha = 1);
Vec3 ToLight(Color color);

// 0 up to `from`, 1 beyond `to`, and a soft step between them; `to` may be the smaller one.
float SmoothStep(float from, float to, float value);

// Random hills: the same for the same place, from 0 to 1.
class Noise {
public:
    // The hills repeat after `period` units; 0: never.
    explicit Noise(unsigned seed, int period = 0) : m_seed(seed * 0x9e3779b9u), m_period(period) {}

    float At(float x, float y) const { return Hill(x, y, m_period); }
    // Hills with smaller hills on them.
    float FractalAt(float x, float y, int layers) const;

private:
    float Hill(float x, float y, int period) const;
    float Corner(int x, int y, int period) const;

    std::uint32_t m_seed;
    int m_period;
};
