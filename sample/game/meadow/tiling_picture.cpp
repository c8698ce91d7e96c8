/*
 * Fills the whole image, or draws one shape with its wrapped copies, both by handing shapes in
 * image coordinates to the painter.
 */
#include "sample/game/meadow/tiling_picture.h"

namespace meadow {

void TilingPicture::Fill(const std::function<Color(Vec2)>& paint) {
    m_painter.Fill(Box(-1, -1, Size() + 2, Size() + 2), paint);
}

void TilingPicture::Draw(const Shape& shape, Vec2 at, Color color) {
    for (const float x : {at.x - Size(), at.x, at.x + Size()}) {
        // With a size of 128, a shape reaching 5 either way from x 2 also needs its copy at 130.
        if (x + shape.to.x < 0 || x + shape.from.x > Size()) continue;
        for (const float y : {at.y - Size(), at.y, at.y + Size()}) {
            if (y + shape.to.y < 0 || y + shape.from.y > Size()) continue;
            m_painter.Fill({[&](Vec2 p) { return shape.distance({p.x - x, p.y - y}); },
                            {x + shape.from.x, y + shape.from.y},
                            {x + shape.to.x, y + shape.to.y}},
                           color);
        }
    }
}

}  // namespace meadow
