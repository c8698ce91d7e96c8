// Where everything on the map stands, and how it gets into the way of feet and of the sun.
#pragma once

#include <string>
#include <vector>

#include "sample/game/painter.h"

namespace meadow {

constexpr float kFenceSunk = 3;  // its posts stand so deep in the ground
constexpr Spot kSingingTree = {-50, -2};
constexpr Spot kHouse = {-110, -34};
constexpr float kChimneyHeight = 43;  // above the house's floor
constexpr Spot kChimney = {kHouse.x + 10.7f, kHouse.y + 4.7f};

struct Thing {
    const char* model;
    Spot at;
    float turn = 0;  // degrees, clockwise for who looks down on it
    float size = 1;
};
const std::vector<Thing>& Things();

// A body of a thing, seen from above.
struct Mass {
    Shape shape;
    float low, high;  // above the ground below the thing
};
const std::vector<Mass>& Masses();

}  // namespace meadow
