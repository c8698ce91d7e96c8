/*
 * Decides where everything stands on the map and represents it by upright blocks. Things() starts
 * with the places in kPlaced, then Scatter adds woods and flowers that keep their distance from
 * what is already in the list, so the fixed places have to come first. Masses() reads that list
 * and lets MassOf make one block for each row of kBodies with the same model name. Both lists are
 * built on the first call and then kept, so callers share one constant copy.
 */
#include "sample/game/meadow/things.h"

#include <cmath>
#include <random>
#include <string_view>

#include "sample/game/meadow/land.h"
#include "sample/game/shading.h"

namespace meadow {

namespace {

// clang-format off
const Thing kPlaced[] = {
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

// The bridge has none: who walks on it would be in the shadow that it throws on the brook.
struct Body {
    std::string_view model;
    float width, depth, low, high;
    float radius = 0;  // of its corners
};
// A model can have several rows, such as trunk and crown: those of a tree overlap between 21 and
// 26. Models without a row, such as reeds and flowers, get no block.
constexpr Body kBodies[] = {
    {"tree", 5, 5, 0, 26, 2.5f},  {"tree", 32, 32, 21, 45, 15}, {"pine", 3, 3, 0, 15, 1.5f},
    {"pine", 23, 23, 10, 22, 11}, {"pine", 15, 15, 22, 38, 7},  {"pine", 6, 6, 38, 55, 3},
    {"house", 44, 30, 0, 20},     {"house", 48, 12, 20, 35},    {"mill", 26, 26, 0, 54, 13},
    {"fence", 44, 1, 0, 8},       {"rock", 9, 7, 0, 4, 3},
};

// Woods on the hills, flowers in the grass; nothing on the path or in the water.
void Scatter(std::vector<Thing>& things) {
    constexpr int kTries = 1500;
    std::minstd_rand random(12);
    const auto next = [&](float from, float to) {
        return std::uniform_real_distribution<float>(from, to)(random);
    };
    for (int i = 0; i < kTries; ++i) {
        const Spot at{next(-290, 290), next(-290, 290)};
        // All four numbers of a try are drawn before any test, so a rejected try doesn't change
        // what the later ones get. With the fixed seed, the map is the same on each run.
        const float turn = next(0, 360), size = next(0.7f, 1.1f);
        // The woods begin high up: they must not hide who walks below them.
        const bool isWood = HillsAt({at.x * 0.94f, at.y * 0.94f}) == 1;
        const bool isFlower = i % 9 == 0 && HillsAt(at) < 0.5f;
        if (!isWood && !isFlower) continue;
        if (PathDistance(at) < 4 || HeightAt(at) < 0 || kTerrace.Has(at) || kBridge.Has(at)) continue;
        // A flower may stand 10 from a tree, but a scattered tree has to keep more than 22 from
        // everything listed before it, flowers included.
        const float room = isFlower ? 9 : 22;
        bool isFree = true;
        for (const Thing& thing : things)
            isFree = isFree && std::hypot(thing.at.x - at.x, thing.at.y - at.y) > room;
        if (isFree) things.push_back({isFlower ? "flowers" : i % 4 == 0 ? "tree" : "pine", at, turn, size});
    }
}

}  // namespace

const std::vector<Thing>& Things() {
    static const std::vector<Thing> things = [] {
        std::vector<Thing> all(std::begin(kPlaced), std::end(kPlaced));
        Scatter(all);
        return all;
    }();
    return things;
}

namespace {

Mass MassOf(const Thing& thing, const Body& body) {
    const Shape upright = Box(-body.width / 2, -body.depth / 2, body.width, body.depth, body.radius);
    const float angle = thing.turn * kPi / 180, sine = std::sin(angle), cosine = std::cos(angle);
    // Half the diagonal encloses the box at any turn: for the 44 x 30 of the house it is about
    // 26.6.
    const float reach = std::hypot(body.width, body.depth) / 2 * thing.size;
    const auto distance = [=](Spot p) {
        // Undoes the scaling and then the turn of the thing, so that the box can be measured along
        // its own axes. The result is scaled back to a distance on the map.
        const Spot to{(p.x - thing.at.x) / thing.size, (p.y - thing.at.y) / thing.size};
        return upright.distance({to.x * cosine - to.y * sine, to.y * cosine + to.x * sine}) * thing.size;
    };
    return {{distance, {thing.at.x - reach, thing.at.y - reach}, {thing.at.x + reach, thing.at.y + reach}},
            body.low * thing.size,
            body.high * thing.size};
}

}  // namespace

const std::vector<Mass>& Masses() {
    static const std::vector<Mass> masses = [] {
        std::vector<Mass> all;
        for (const Thing& thing : Things()) {
            for (const Body& body : kBodies)
                if (body.model == thing.model) all.push_back(MassOf(thing, body));
        }
        return all;
    }();
    return masses;
}

}  // namespace meadow
