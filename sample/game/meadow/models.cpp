// What stands on the map: trees, the house, the mill and smaller things.
#include <cmath>

#include "sample/game/game_files.h"
#include "sample/game/meadow/land.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/meadow/solid.h"
#include "sample/game/meadow/things.h"

namespace meadow {

namespace {

void MakeTree(Solid& tree) {
    tree.Wear("meadow\\bark.jpg");
    tree.Tube({0, 0, 0}, {0, 9, 0}, 3.2f, 2, 7);
    tree.Tube({0, 9, 0}, {0, 30, 0}, 2, 1.4f, 7);
    AddLeaves(tree, {-5.5f, 28, -4}, {10.5f, 9, 10.5f});
    AddLeaves(tree, {7, 30.5f, -0.5f}, {10, 8.6f, 10});
    AddLeaves(tree, {-1, 31.5f, 7}, {10, 8.6f, 10});
    AddLeaves(tree, {0, 39, 0}, {9.5f, 8.2f, 9.5f});
}

void MakePine(Solid& pine) {
    constexpr int kLayers = 4;
    pine.Wear("meadow\\bark.jpg");
    pine.Tube({0, 0, 0}, {0, 15, 0}, 2.2f, 1.6f, 6);
    pine.Wear("meadow\\needles.bmp");
    for (int i = 0; i < kLayers; ++i) {
        const auto up = static_cast<float>(i);
        pine.Tube({0, 8 + 10 * up, 0}, {0, 28 + 9.5f * up, 0}, 13.5f - 2.7f * up, 0, 9, 3);
    }
}

void MakeHouse(Solid& house) {
    constexpr float kWide = 22, kDeep = 15, kEaves = 20, kRidge = 37;
    constexpr float kOver = 3;  // the roof reaches out so far
    house.Wear("meadow\\front.jpg");
    house.Quad({-kWide, 0, -kDeep}, {kWide, 0, -kDeep}, {kWide, kEaves, -kDeep}, {-kWide, kEaves, -kDeep});
    house.Wear("meadow\\back.jpg");
    house.Quad({kWide, 0, kDeep}, {-kWide, 0, kDeep}, {-kWide, kEaves, kDeep}, {kWide, kEaves, kDeep});
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 a{side * kWide, 0, side * -kDeep}, b{a.x, 0, -a.z}, up{0, kEaves, 0};
        house.Wear("meadow\\back.jpg");
        house.Quad(a, b, b + up, a + up);
        house.Wear("meadow\\gable.jpg");
        house.Gable(a + up, b + up, {a.x, kRidge, 0});
    }
    house.Wear("meadow\\roof.jpg");
    const float low = kEaves - kOver * (kRidge - kEaves) / kDeep;
    for (const float side : {-1.0f, 1.0f}) {
        const float x = side * (kWide + kOver), z = side * (kDeep + kOver);
        house.Quad({x, low, z}, {-x, low, z}, {-x, kRidge + 0.5f, 0}, {x, kRidge + 0.5f, 0}, true);
    }
    house.Wear("meadow\\stone.jpg", 20);
    house.Box({8, 24, 2}, {13.5f, kChimneyHeight, 7.5f});
}

// A tower whose sails look south; the pole behind it turned the cap into the wind.
void MakeMill(Solid& mill) {
    constexpr float kAxle = 50, kReach = 25, kBack = 15;
    constexpr float kHub = 0.7f;  // half of a beam's width: the beams begin around it
    mill.Wear("meadow\\stone.jpg");
    mill.Tube({0, 0, 0}, {0, 17, 0}, 15, 13, 10, 2);
    mill.Wear("meadow\\door.jpg");
    mill.Quad({-4, 0, -14.5f}, {4, 0, -14.5f}, {3.8f, 15, -12.8f}, {-3.8f, 15, -12.8f});
    mill.Wear("meadow\\back.jpg");
    mill.Tube({0, 17, 0}, {0, 45, 0}, 12.4f, 9.5f, 10);
    mill.Wear("meadow\\roof.jpg");
    mill.Tube({0, 44, 0}, {0, 62, 0}, 12, 0, 10, 2);
    mill.Wear("meadow\\planks.jpg", 2 * kBack);
    mill.Box({-1, kAxle - 1, kHub - kBack}, {1, kAxle + 1, kBack});

    mill.BeginWheel("sails", {0, kAxle, -kBack}, 30000);
    for (int i = 0; i < 4; ++i) {
        const float angle = kPi / 2 * static_cast<float>(i);
        const Vec3 out{std::sin(angle), std::cos(angle), 0}, side{out.y, -out.x, 0};
        mill.Wear("meadow\\planks.jpg");
        const Vec3 left = side * -kHub, right = side * kHub;
        mill.Quad(left + out * kHub, right + out * kHub, right + out * kReach, left + out * kReach, true);
        mill.Wear("meadow\\sail.bmp");
        const Vec3 foot = out * 6 + Vec3{0, 0, 0.2f}, tip = out * (kReach - 1) + Vec3{0, 0, 0.2f};
        mill.Quad(foot, foot + side * 7, tip + side * 7, tip, true);
    }
}

void MakeFence(Solid& fence) {
    constexpr float kHalf = 22, kGap = 10.5f;
    fence.Wear("meadow\\planks.jpg", 12);
    for (float x = -2 * kGap; x < kHalf; x += kGap)
        fence.Box({x - 0.6f, 0, -0.6f}, {x + 0.6f, kFenceSunk + 8.5f, 0.6f});
    for (const float y : {3.0f, 6.0f}) {
        for (float x = -2 * kGap - 0.9f; x < kHalf - 2; x += kGap)
            fence.Box({x, kFenceSunk + y, -1}, {x + kGap + 0.3f, kFenceSunk + y + 1.2f, -0.6f});
    }
}

void MakeBridge(Solid& bridge) {
    constexpr int kPlanks = 14, kRails = 6;
    constexpr float kRailHeight = 7;
    constexpr float kInset = 0.2f;  // posts stand out from what they hold
    const float half = (kBridge.to.x - kBridge.from.x) / 2, side = (kBridge.to.y - kBridge.from.y) / 2;
    const auto height = [](float x) { return BridgeHeight(kBridge.Middle().x + x); };
    bridge.Wear("meadow\\planks.jpg", 2 * side);
    const float wide = 2 * half / kPlanks;
    for (int i = 0; i < kPlanks; ++i) {
        const float x = -half + wide * static_cast<float>(i), top = height(x + wide / 2) + 0.1f;
        bridge.Box({x + 0.12f, top - 0.9f, kInset - side}, {x + wide - 0.12f, top, side - kInset});
    }
    for (const float z : {-side, side - 1.1f}) {
        for (const float x : {-half + 1, -half / 3, half / 3 - 1.2f, half - 2.2f})
            bridge.Box({x, kBridgeFoot, z}, {x + 1.2f, height(x) + kRailHeight + 1.5f, z + 1.1f});
        for (int i = 0; i < kRails; ++i) {
            const float x = -half + 2 * half / kRails * static_cast<float>(i), next = x + 2 * half / kRails;
            const Vec3 a{x, height(x) + kRailHeight, z + kInset};
            const Vec3 b{next, height(next) + kRailHeight, z + kInset};
            const Vec3 up{0, 1.2f, 0}, deep{0, 0, 1.1f - 2 * kInset};
            bridge.Panel(a, b, up);
            bridge.Panel(b + deep, a + deep, up);
            bridge.Panel(a + up, b + up, deep);
        }
    }
}

void MakeRock(Solid& rock) {
    rock.Wear("meadow\\rock.jpg");
    rock.Ball({0, 1.2f, 0}, {4.2f, 3.4f, 3.2f});
    rock.Ball({3.4f, 0.4f, -1.5f}, {2.2f, 1.8f, 2.4f});
}

void MakeFlowers(Solid& flowers) {
    struct Bush {
        Vec3 top;
        float radius;
    };
    for (const Bush& bush :
         {Bush{{0, 3.4f, 0}, 5}, Bush{{4.5f, 2.4f, 2.2f}, 3.8f}, Bush{{-3.4f, 2.2f, 3}, 3.6f}}) {
        flowers.Wear("meadow\\leaves.jpg");
        flowers.Mound(bush.top * 0.94f, bush.radius * 0.9f);
        flowers.Wear("meadow\\flowers.bmp");
        flowers.Mound(bush.top + Vec3{0, 0.4f, 0}, bush.radius * 1.1f);
    }
}

void MakeReeds(Solid& reeds) {
    reeds.Wear("meadow\\reeds.bmp");
    reeds.Cards(9, 12);
}

struct Model {
    const char* name;
    void (*make)(Solid&);
};
constexpr Model kModels[] = {
    {"tree", MakeTree}, {"pine", MakePine},       {"house", MakeHouse},
    {"mill", MakeMill}, {"fence", MakeFence},     {"bridge", MakeBridge},
    {"rock", MakeRock}, {"flowers", MakeFlowers}, {"reeds", MakeReeds},
};

}  // namespace

void AddThings(GameFiles& files) {
    for (const Model& model : kModels) {
        Solid solid(model.name);
        model.make(solid);
        files.Add("model\\meadow\\" + std::string(model.name) + ".rsm", WriteModel(solid.Done()));
    }
}

}  // namespace meadow
