// The positions of all props on the map, and the simple shapes that are used instead of their models to find
// out where they block the way and cast shadows.
#pragma once

#include <vector>

#include "sample/game/painter.h"

namespace meadow {

constexpr float kFenceSunk = 3;  // How deep the posts of the fence stand in the ground.
constexpr Vec2 kSingingTree = {-50, -2};
constexpr Vec2 kHouse = {-110, -34};
constexpr float kChimneyHeight = 43;  // Above the floor of the house.
constexpr Vec2 kChimney = {kHouse.x + 10.7f, kHouse.y + 4.7f};

struct Prop {
    const char* model;
    Vec2 at;
    float turn = 0;  // In degrees, clockwise as seen from above.
    float size = 1;
};
const std::vector<Prop>& GetProps();

// An upright block that stands for a part of a prop, such as the trunk or the crown of a tree. It casts a
// shadow, and blocks the way if it begins at the ground. `shape` is its outline as seen from above.
struct PropVolume {
    Shape shape;
    float low, high;  // The heights of the block's lower and upper end above the foot of the prop.
};
const std::vector<PropVolume>& GetPropVolumes();

}  // namespace meadow
