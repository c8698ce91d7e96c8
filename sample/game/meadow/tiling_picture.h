// An image that can be tiled. A shape that leaves the image on one side continues on the opposite side.
#pragma once

#include <functional>
#include <random>

#include "sample/game/painter.h"

namespace meadow {

class TilingPicture {
public:
    explicit TilingPicture(int size, unsigned seed) : m_random(seed), m_painter(size, size) {}

    float Size() const { return static_cast<float>(m_painter.Width()); }
    float Random(float from, float to) { return std::uniform_real_distribution<float>(from, to)(m_random); }
    Vec2 GetRandomPoint() { return {Random(0, Size()), Random(0, Size())}; }

    void Fill(const std::function<Color(Vec2)>& paint);
    // Draws a shape at the position `at`. The coordinates of the shape are relative to this position.
    void Draw(const Shape& shape, Vec2 at, Color color);

    const Painter& GetResult() const { return m_painter; }

private:
    std::minstd_rand m_random;
    Painter m_painter;
};

}  // namespace meadow
