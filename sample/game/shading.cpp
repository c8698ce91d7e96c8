/*
 * Does the arithmetic for colours and noise. Noise hashes the whole-numbered corners around a
 * position into fixed values and blends them with SmoothStep, and FractalAt stacks such layers.
 * Only the seed and the period are stored, so the order of calls doesn't matter.
 */
#include "sample/game/shading.h"

#include <algorithm>
#include <cmath>

#include "core/argb.h"

Vec3 Blend(Vec3 a, Vec3 b, float share) { return a + (b - a) * std::clamp(share, 0.0f, 1.0f); }

Color ToColor(Vec3 light, float alpha) {
    const auto byte = [](float value) {
        return static_cast<Color>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f);
    };
    return Argb(byte(alpha), byte(light.x), byte(light.y), byte(light.z));
}

Vec3 ToLight(Color color) {
    return Vec3{static_cast<float>(color >> 16 & 255), static_cast<float>(color >> 8 & 255),
                static_cast<float>(color & 255)} *
           (1.0f / 255);
}

float SmoothStep(float from, float to, float value) {
    // The two limits must differ, or this divides by zero. From 10 to 0, the value 2.5 gives -7.5
    // / -10 = 0.75.
    const float t = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

float Noise::FractalAt(float x, float y, int layers) const {
    float sum = 0, weight = 0.5f, all = 0;
    int period = m_period;
    for (int i = 0; i < layers; ++i) {
        sum += GetSmoothNoise(x, y, period) * weight;
        all += weight;
        weight *= 0.5f;
        x = x * 2 + 17.3f;
        y = y * 2 + 5.1f;
        // The coordinates double with each layer, so the period must too, or the layers would
        // repeat at different distances.
        period *= 2;
    }
    return sum / all;
}

float Noise::GetSmoothNoise(float x, float y, int period) const {
    const float left = std::floor(x), top = std::floor(y);
    const auto column = static_cast<int>(left), row = static_cast<int>(top);
    const float u = SmoothStep(0, 1, x - left), v = SmoothStep(0, 1, y - top);
    const float upper =
        GetCornerValue(column, row, period) * (1 - u) + GetCornerValue(column + 1, row, period) * u;
    const float lower =
        GetCornerValue(column, row + 1, period) * (1 - u) + GetCornerValue(column + 1, row + 1, period) * u;
    return upper * (1 - v) + lower * v;
}

float Noise::GetCornerValue(int x, int y, int period) const {
    if (period > 0) {
        // The remainder of a negative number is negative in C++. For -1 and a period of 8, this
        // gives (-1 + 8) % 8 = 7.
        x = (x % period + period) % period;
        y = (y % period + period) % period;
    }
    std::uint32_t mixed =
        m_seed + static_cast<std::uint32_t>(x) * 374761393u + static_cast<std::uint32_t>(y) * 668265263u;
    mixed = (mixed ^ mixed >> 13) * 1274126177u;
    return static_cast<float>((mixed ^ mixed >> 16) & 0xffff) / 65535;
}
