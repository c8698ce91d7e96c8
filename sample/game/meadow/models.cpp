// The models of everything that stands on the map: trees, the house, the mill and smaller props.
#include <cmath>

#include "sample/game/game_files.h"
#include "sample/game/meadow/land.h"
#include "sample/game/meadow/model_builder.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/meadow/props.h"

namespace meadow {

namespace {

void MakeTree(ModelBuilder& tree) {
    tree.SetTexture("meadow\\bark.jpg");
    tree.AddTube({0, 0, 0}, {0, 9, 0}, 3.2f, 2, 7);
    tree.AddTube({0, 9, 0}, {0, 30, 0}, 2, 1.4f, 7);
    AddLeaves(tree, {-5.5f, 28, -4}, {10.5f, 9, 10.5f});
    AddLeaves(tree, {7, 30.5f, -0.5f}, {10, 8.6f, 10});
    AddLeaves(tree, {-1, 31.5f, 7}, {10, 8.6f, 10});
    AddLeaves(tree, {0, 39, 0}, {9.5f, 8.2f, 9.5f});
}

void MakePine(ModelBuilder& pine) {
    constexpr int kLayers = 4;
    pine.SetTexture("meadow\\bark.jpg");
    pine.AddTube({0, 0, 0}, {0, 15, 0}, 2.2f, 1.6f, 6);
    pine.SetTexture("meadow\\needles.bmp");
    for (int i = 0; i < kLayers; ++i) {
        const auto up = static_cast<float>(i);
        // Each layer is a cone, as its upper radius is 0. A layer starts 10 higher than the one
        // below but ends only 9.5 higher, so they overlap and shorten upwards: the first spans 8
        // to 28 with radius 13.5, the last 38 to 56.5 with radius 5.4.
        pine.AddTube({0, 8 + 10 * up, 0}, {0, 28 + 9.5f * up, 0}, 13.5f - 2.7f * up, 0, 9, 3);
    }
}

void MakeHouse(ModelBuilder& house) {
    constexpr float kWide = 22, kDeep = 15, kEaves = 20, kRidge = 37;
    constexpr float kOver = 3;  // How far the roof reaches beyond the walls.
    house.SetTexture("meadow\\front.jpg");
    house.AddQuad({-kWide, 0, -kDeep}, {kWide, 0, -kDeep}, {kWide, kEaves, -kDeep}, {-kWide, kEaves, -kDeep});
    house.SetTexture("meadow\\back.jpg");
    house.AddQuad({kWide, 0, kDeep}, {-kWide, 0, kDeep}, {-kWide, kEaves, kDeep}, {kWide, kEaves, kDeep});
    for (const float side : {-1.0f, 1.0f}) {
        // The sign of z follows `side`, so that the corners of the side walls go round the house
        // in the same direction as those of the front and the back: one wall runs from z = 15 to
        // -15, the other from -15 to 15.
        const Vec3 a{side * kWide, 0, side * -kDeep}, b{a.x, 0, -a.z}, up{0, kEaves, 0};
        house.SetTexture("meadow\\back.jpg");
        house.AddQuad(a, b, b + up, a + up);
        house.SetTexture("meadow\\gable.jpg");
        house.AddGable(a + up, b + up, {a.x, kRidge, 0});
    }
    house.SetTexture("meadow\\roof.jpg");
    // Continues the slope of the gable past the wall. It falls 17 over a depth of 15, so 3 further
    // out the edge lies 3.4 below the eaves, at 16.6.
    const float low = kEaves - kOver * (kRidge - kEaves) / kDeep;
    for (const float side : {-1.0f, 1.0f}) {
        const float x = side * (kWide + kOver), z = side * (kDeep + kOver);
        house.AddQuad({x, low, z}, {-x, low, z}, {-x, kRidge + 0.5f, 0}, {x, kRidge + 0.5f, 0}, true);
    }
    house.SetTexture("meadow\\stone.jpg", 20);
    // The chimney starts below the roof, so that no gap shows at the slope. Its middle is close to
    // the offset of kChimney from kHouse, so the two have to move together.
    house.AddBox({8, 24, 2}, {13.5f, kChimneyHeight, 7.5f});
}

// Makes a windmill whose sails face south. Behind it is the pole with which a miller would turn the cap into
// the wind.
void MakeMill(ModelBuilder& mill) {
    constexpr float kAxle = 50, kReach = 25, kBack = 15;
    // Half the width of a beam. The beams of the sails begin at this distance from the axle.
    constexpr float kHub = 0.7f;
    mill.SetTexture("meadow\\stone.jpg");
    mill.AddTube({0, 0, 0}, {0, 17, 0}, 15, 13, 10, 2);
    mill.SetTexture("meadow\\door.jpg");
    mill.AddQuad({-4, 0, -14.5f}, {4, 0, -14.5f}, {3.8f, 15, -12.8f}, {-3.8f, 15, -12.8f});
    mill.SetTexture("meadow\\back.jpg");
    mill.AddTube({0, 17, 0}, {0, 45, 0}, 12.4f, 9.5f, 10);
    mill.SetTexture("meadow\\roof.jpg");
    mill.AddTube({0, 44, 0}, {0, 62, 0}, 12, 0, 10, 2);
    mill.SetTexture("meadow\\planks.jpg", 2 * kBack);
    mill.AddBox({-1, kAxle - 1, kHub - kBack}, {1, kAxle + 1, kBack});

    // The corners of the sails are given around the origin, which this call puts at the front end
    // of the axle. The fixed parts of the mill therefore have to be added before it.
    mill.BeginRotatingPart("sails", {0, kAxle, -kBack}, 30000);
    for (int i = 0; i < 4; ++i) {
        const float angle = kPi / 2 * static_cast<float>(i);
        const Vec3 out{std::sin(angle), std::cos(angle), 0}, side{out.y, -out.x, 0};
        mill.SetTexture("meadow\\planks.jpg");
        const Vec3 left = side * -kHub, right = side * kHub;
        mill.AddQuad(left + out * kHub, right + out * kHub, right + out * kReach, left + out * kReach, true);
        mill.SetTexture("meadow\\sail.bmp");
        // The cloth lies 0.2 behind the beam, since the two would flicker in the same plane.
        const Vec3 foot = out * 6 + Vec3{0, 0, 0.2f}, tip = out * (kReach - 1) + Vec3{0, 0, 0.2f};
        mill.AddQuad(foot, foot + side * 7, tip + side * 7, tip, true);
    }
}

void MakeFence(ModelBuilder& fence) {
    constexpr float kHalf = 22, kGap = 10.5f;
    fence.SetTexture("meadow\\planks.jpg", 12);
    // Gives five posts, at -21, -10.5, 0, 10.5 and 21. Each is longer than its visible 8.5 by
    // kFenceSunk, so it still reaches the ground where this dips.
    for (float x = -2 * kGap; x < kHalf; x += kGap)
        fence.AddBox({x - 0.6f, 0, -0.6f}, {x + 0.6f, kFenceSunk + 8.5f, 0.6f});
    for (const float y : {3.0f, 6.0f}) {
        // Gives four rails at each height, as a fifth would start at 20.1, past the limit of 20.
        // Each is 0.3 longer than the gap, so that it overlaps the next.
        for (float x = -2 * kGap - 0.9f; x < kHalf - 2; x += kGap)
            fence.AddBox({x, kFenceSunk + y, -1}, {x + kGap + 0.3f, kFenceSunk + y + 1.2f, -0.6f});
    }
}

void MakeBridge(ModelBuilder& bridge) {
    constexpr int kPlanks = 14, kRails = 6;
    constexpr float kRailHeight = 7;
    constexpr float kInset = 0.2f;  // The planks and rails lie this far behind the outer sides of the posts.
    const float half = (kBridge.to.x - kBridge.from.x) / 2, side = (kBridge.to.y - kBridge.from.y) / 2;
    // The model has its origin in the middle of the bridge, while BridgeHeight takes a place on
    // the map. The heights fit only while the prop stands at kBridge.Middle() without turn or
    // scaling.
    const auto height = [](float x) { return BridgeHeight(kBridge.Middle().x + x); };
    bridge.SetTexture("meadow\\planks.jpg", 2 * side);
    const float wide = 2 * half / kPlanks;
    for (int i = 0; i < kPlanks; ++i) {
        const float x = -half + wide * static_cast<float>(i), top = height(x + wide / 2) + 0.1f;
        bridge.AddBox({x + 0.12f, top - 0.9f, kInset - side}, {x + wide - 0.12f, top, side - kInset});
    }
    for (const float z : {-side, side - 1.1f}) {
        for (const float x : {-half + 1, -half / 3, half / 3 - 1.2f, half - 2.2f})
            bridge.AddBox({x, kBridgeFoot, z}, {x + 1.2f, height(x) + kRailHeight + 1.5f, z + 1.1f});
        for (int i = 0; i < kRails; ++i) {
            const float x = -half + 2 * half / kRails * static_cast<float>(i), next = x + 2 * half / kRails;
            const Vec3 a{x, height(x) + kRailHeight, z + kInset};
            const Vec3 b{next, height(next) + kRailHeight, z + kInset};
            const Vec3 up{0, 1.2f, 0}, deep{0, 0, 1.1f - 2 * kInset};
            bridge.AddPanel(a, b, up);
            // The back is given from `b` to `a`, so that it faces away from the front. The
            // underside gets no panel.
            bridge.AddPanel(b + deep, a + deep, up);
            bridge.AddPanel(a + up, b + up, deep);
        }
    }
}

void MakeRock(ModelBuilder& rock) {
    rock.SetTexture("meadow\\rock.jpg");
    rock.AddBall({0, 1.2f, 0}, {4.2f, 3.4f, 3.2f});
    rock.AddBall({3.4f, 0.4f, -1.5f}, {2.2f, 1.8f, 2.4f});
}

void MakeFlowers(ModelBuilder& flowers) {
    struct Bush {
        Vec3 top;
        float radius;
    };
    for (const Bush& bush :
         {Bush{{0, 3.4f, 0}, 5}, Bush{{4.5f, 2.4f, 2.2f}, 3.8f}, Bush{{-3.4f, 2.2f, 3}, 3.6f}}) {
        flowers.SetTexture("meadow\\leaves.jpg");
        // The inner mound is filled with leaves and hides what would show through the gaps in the
        // outer one. For a bush of radius 5 they measure 4.5 and 5.5.
        flowers.AddMound(bush.top * 0.94f, bush.radius * 0.9f);
        flowers.SetTexture("meadow\\flowers.bmp");
        flowers.AddMound(bush.top + Vec3{0, 0.4f, 0}, bush.radius * 1.1f);
    }
}

void MakeReeds(ModelBuilder& reeds) {
    reeds.SetTexture("meadow\\reeds.bmp");
    reeds.AddCrossedPictures(9, 12);
}

struct Model {
    const char* name;
    void (*make)(ModelBuilder&);
};
// Each name is both the name of the file and the text by which a Prop chooses its model, so a
// change here needs the same change in the list of props.
constexpr Model kModels[] = {
    {"tree", MakeTree}, {"pine", MakePine},       {"house", MakeHouse},
    {"mill", MakeMill}, {"fence", MakeFence},     {"bridge", MakeBridge},
    {"rock", MakeRock}, {"flowers", MakeFlowers}, {"reeds", MakeReeds},
};

}  // namespace

void AddPropModels(GameFiles& files) {
    for (const Model& model : kModels) {
        ModelBuilder builder(model.name);
        model.make(builder);
        files.Add("model\\meadow\\" + std::string(model.name) + ".rsm", WriteModel(builder.GetResult()));
    }
}

}  // namespace meadow
