/*
 * Paints a square picture that can be repeated without seams, by painting shapes that cross an
 * edge again at the opposite one.
 */
#include "sample/game/meadow/endless.h"

namespace meadow {

void Endless::Ground(const std::function<Color(Spot)>& paint) {
    // The box extends one pixel beyond the picture, which keeps its own edges out of sight.
    m_painter.Fill(Box(-1, -1, Size() + 2, Size() + 2), paint);
}

void Endless::Put(const Shape& shape, Spot at, Color color) {
    // With a size of 256, a shape at x = 250 that reaches 10 to the right is also painted at -6.
    // Copies entirely outside are skipped.
    for (const float x : {at.x - Size(), at.x, at.x + Size()}) {
        if (x + shape.to.x < 0 || x + shape.from.x > Size()) continue;
        for (const float y : {at.y - Size(), at.y, at.y + Size()}) {
            if (y + shape.to.y < 0 || y + shape.from.y > Size()) continue;
            m_painter.Fill({[&](Spot p) {
                                return shape.distance({p.x - x, p.y - y});
                            },
                            {x + shape.from.x, y + shape.from.y},
                            {x + shape.to.x, y + shape.to.y}},
                           color);
        }
    }
}

}  // namespace meadow
