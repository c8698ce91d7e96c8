#include "sample/game/meadow/props.h"

#include <cmath>
#include <random>
#include <string_view>

#include "sample/game/meadow/land.h"
#include "sample/game/shading.h"

namespace meadow {

namespace {

// clang-format off
const Prop kPlacedProps[] = {
    {"house", kHouse},
    {"mill", {136, 76}, 20},
    {"bridge", kBridge.Middle()},

    {"tree", kSingingTree, 40, 1.1f}, {"tree", {22, -58}, 110, 1.05f}, {"tree", {-150, -72}, 200, 1.2f},
    {"tree", {-70, -162}, 10, 0.95f}, {"tree", {66, -96}, 75, 1.1f}, {"tree", {10, 62}, 160, 1.2f},
    {"tree", {-104, 44}, 20, 1.1f}, {"tree", {-118, 60}, 250, 0.9f}, {"tree", {112, 130}, 300, 1.1f},
    {"pine", {-146, 0}, 0, 1.1f}, {"pine", {-132, 14}, 50, 0.9f}, {"pine", {40, 146}, 0, 1.1f},
    {"pine", {56, 152}, 30, 0.85f}, {"pine", {150, -60}, 0, 1.1f}, {"pine", {140, -76}, 70, 0.9f},

    {"fence", {-108, -88}},
    {"rock", {6, -28}, 30}, {"rock", {-47, -54}, 100, 0.7f}, {"rock", {-4, -112}, 200, 0.9f},
    {"rock", {104, 96}, 0, 1.3f}, {"rock", {30, 20}, 140, 1.1f},
    {"reeds", {-42, -26}}, {"reeds", {-38, -20}, 25, 0.9f}, {"reeds", {4, -44}, 50, 1.1f},
    {"reeds", {-30, -58}, 10, 0.9f}, {"reeds", {-36, -160}, 70},
};
// clang-format on

// The bodies of props block the way and cast shadows. The bridge has none: its shadow on the brook would also
// darken players who walk on the bridge.
struct Body {
    std::string_view model;
    float width, depth, low, high;
    float radius = 0;  // The radius of the rounded corners.
};
constexpr Body kBodies[] = {
    {"tree", 5, 5, 0, 26, 2.5f},  {"tree", 32, 32, 21, 45, 15}, {"pine", 3, 3, 0, 15, 1.5f},
    {"pine", 23, 23, 10, 22, 11}, {"pine", 15, 15, 22, 38, 7},  {"pine", 6, 6, 38, 55, 3},
    {"house", 44, 30, 0, 20},     {"house", 48, 12, 20, 35},    {"mill", 26, 26, 0, 54, 13},
    {"fence", 44, 1, 0, 8},       {"rock", 9, 7, 0, 4, 3},
};

// Where new players stand, the chat lies over this place. Flowers would make its text hard to read.
constexpr Area kBehindChat{{-125, -130}, {-45, -95}};

// Adds trees on the hills and flowers in the grass, but nothing on the path or in the water.
void ScatterProps(std::vector<Prop>& props) {
    constexpr int kTries = 1500;
    std::minstd_rand random(12);
    const auto next = [&](float from, float to) {
        return std::uniform_real_distribution<float>(from, to)(random);
    };
    for (int i = 0; i < kTries; ++i) {
        const Vec2 at{next(-290, 290), next(-290, 290)};
        const float turn = next(0, 360), size = next(0.7f, 1.1f);
        // The woods begin high up on the hills, so that they don't hide players below them.
        const bool isWood = GetHillinessAt({at.x * 0.94f, at.y * 0.94f}) == 1;
        const bool isFlower = i % 9 == 0 && GetHillinessAt(at) < 0.5f;
        if (!isWood && !isFlower) continue;
        if (PathDistance(at) < 4 || HeightAt(at) < 0 || kTerrace.Has(at) || kBridge.Has(at) ||
            kBehindChat.Has(at))
            continue;
        const float room = isFlower ? 9 : 22;
        bool isFree = true;
        for (const Prop& prop : props)
            isFree = isFree && std::hypot(prop.at.x - at.x, prop.at.y - at.y) > room;
        if (isFree) props.push_back({isFlower ? "flowers" : i % 4 == 0 ? "tree" : "pine", at, turn, size});
    }
}

}  // namespace

const std::vector<Prop>& GetProps() {
    static const std::vector<Prop> props = [] {
        std::vector<Prop> all(std::begin(kPlacedProps), std::end(kPlacedProps));
        ScatterProps(all);
        return all;
    }();
    return props;
}

namespace {

PropVolume MakePropVolume(const Prop& prop, const Body& body) {
    const Shape upright = Box(-body.width / 2, -body.depth / 2, body.width, body.depth, body.radius);
    const float angle = prop.turn * kPi / 180, sine = std::sin(angle), cosine = std::cos(angle);
    const float reach = std::hypot(body.width, body.depth) / 2 * prop.size;
    const auto distance = [=](Vec2 p) {
        const Vec2 to{(p.x - prop.at.x) / prop.size, (p.y - prop.at.y) / prop.size};
        return upright.distance({to.x * cosine - to.y * sine, to.y * cosine + to.x * sine}) * prop.size;
    };
    return {{distance, {prop.at.x - reach, prop.at.y - reach}, {prop.at.x + reach, prop.at.y + reach}},
            body.low * prop.size,
            body.high * prop.size};
}

}  // namespace

const std::vector<PropVolume>& GetPropVolumes() {
    static const std::vector<PropVolume> volumes = [] {
        std::vector<PropVolume> all;
        for (const Prop& prop : GetProps()) {
            for (const Body& body : kBodies)
                if (body.model == prop.model) all.push_back(MakePropVolume(prop, body));
        }
        return all;
    }();
    return volumes;
}

}  // namespace meadow
