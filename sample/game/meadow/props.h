// Where everything on the map stands, and how it gets into the way of feet and of the sun.
#pragma once

#include <string>
#include <vector>

#include "sample/game/painter.h"

namespace meadow {

constexpr float kFenceSunk = 3;  // its posts stand so deep in the ground
constexpr Vec2 kSingingTree = {-50, -2};
constexpr Vec2 kHouse = {-110, -34};
constexpr float kChimneyHeight = 43;  // above the house's floor
constexpr Vec2 kChimney = {kHouse.x + 10.7f, kHouse.y + 4.7f};

struct Prop {
    const char* model;
    Vec2 at;
    float turn = 0;  // degrees, clockwise for who looks down on it
    float size = 1;
};
const std::vector<Prop>& GetProps();

// A body of a prop, seen from above.
struct PropVolume {
    Shape shape;
    float low, high;  // above the ground below the prop
};
const std::vector<PropVolume>& GetPropVolumes();

}  // namespace meadow
