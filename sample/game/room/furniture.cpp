// The furniture and the walls of the room: their models and positions.
#include <string>

#include "sample/game/game_files.h"
#include "sample/game/meadow/model_builder.h"
#include "sample/game/room/plan.h"

namespace room {

namespace {

using meadow::ModelBuilder;

// The room has no planks of its own and uses those of the meadow, so a change of that picture also
// changes the furniture.
constexpr const char* kWood = "meadow\\planks.jpg";

// The thickness of the northern wall. Players see it only on the top of the wall.
constexpr float kThick = 3;

// Makes the walls, which are visible only from inside. So a camera that stands outside looks through them
// into the room.
void MakeWalls(ModelBuilder& walls) {
    // The corners run from the north-west over the north-east and south-east to the south-west.
    // This order decides which side of the quads is visible, so reversing it would show the walls
    // from outside.
    const Vec3 up{0, kWallHeight, 0};
    const Vec3 corners[] = {{-kHalfWidth, 0, kHalfDepth},
                            {kHalfWidth, 0, kHalfDepth},
                            {kHalfWidth, 0, -kHalfDepth},
                            {-kHalfWidth, 0, -kHalfDepth}};
    // Picture i belongs to the wall that begins at corner i, so the window is in the northern
    // wall.
    constexpr const char* kPictures[] = {"room\\window.jpg", "room\\wall.jpg", "room\\wall.jpg",
                                         "room\\wall.jpg"};
    for (int i = 0; i < 4; ++i) {
        // The remainder closes the ring: the last wall runs from corner 3 back to corner 0.
        const Vec3 &from = corners[i], &to = corners[(i + 1) % 4], middle = (from + to) * 0.5f;
        walls.SetTexture(kPictures[i]);
        walls.AddQuad(from, middle, middle + up, from + up);
        walls.AddQuad(middle, to, to + up, middle + up);
    }
    walls.SetTexture(kWood, 2 * kHalfWidth);
    walls.AddQuad(corners[0] + up, corners[1] + up, corners[1] + up + Vec3{0, 0, kThick},
                  corners[0] + up + Vec3{0, 0, kThick});
}

// Adds four legs with a thickness of 1, whose outer sides lie on the edge of width x depth. For a
// width of 16, they begin at x = -8 and x = 7. `height` must be the underside of what rests on
// them.
void AddLegs(ModelBuilder& builder, float width, float depth, float height) {
    for (const float x : {-width / 2, width / 2 - 1}) {
        for (const float z : {-depth / 2, depth / 2 - 1}) builder.AddBox({x, 0, z}, {x + 1, height, z + 1});
    }
}

void MakeTable(ModelBuilder& table) {
    table.SetTexture(kWood, 20);
    AddLegs(table, 16, 9, 6);
    table.AddBox({-9, 6, -5.5f}, {9, 7, 5.5f});
    table.SetTexture("room\\cloth.jpg", 8);
    // The cloth is 0.2 longer than the table top on both sides, so its ends show at the edges.
    table.AddBox({-4, 7, -5.7f}, {4, 7.15f, 5.7f});
    table.SetTexture("meadow\\bark.jpg");  // A loaf of bread.
    // The loaf reaches down to 6.8, slightly into the table top at 7, so it doesn't seem to float.
    table.AddBall({1, 7.8f, 0.5f}, {2, 1, 1.2f});
}

void MakeChair(ModelBuilder& chair) {
    chair.SetTexture(kWood, 12);
    AddLegs(chair, 5, 5, 3.6f);
    chair.AddBox({-2.7f, 3.6f, -2.7f}, {2.7f, 4.3f, 2.7f});
    // The back is on the northern side, at positive z. The turns in kProps rely on this: the chair
    // south of the table is turned by 180 degrees to face it.
    chair.AddBox({-2.5f, 4.3f, 1.8f}, {2.5f, 10, 2.5f});
}

void MakeBed(ModelBuilder& bed) {
    bed.SetTexture(kWood, 22);
    bed.AddBox({-6, 0, -11}, {6, 3.5f, 11});
    // The higher board is at the northern end, where the pillow lies.
    bed.AddBox({-6.5f, 0, 11}, {6.5f, 9, 12});
    bed.AddBox({-6.5f, 0, -12}, {6.5f, 6, -11});
    bed.SetTexture("room\\blanket.jpg", 15);
    bed.AddBox({-5.8f, 3.5f, -10.8f}, {5.8f, 5.2f, 4});
    bed.SetTexture("room\\cloth.jpg", 12);
    bed.AddBox({-5.6f, 3.5f, 4}, {5.6f, 4.8f, 10.8f});
    bed.AddBox({-4, 4.8f, 5.5f}, {4, 6, 10});
}

void MakeShelf(ModelBuilder& shelf) {
    constexpr float kWide = 8, kDeep = 2.2f, kHigh = 20;
    shelf.SetTexture(kWood, 20);
    shelf.AddBox({-kWide, 0, -kDeep}, {kWide, kHigh, kDeep});
    shelf.SetTexture("room\\books.jpg");
    // The books are 0.05 in front of the southern side of the box. In the same plane, the two
    // surfaces would flicker.
    shelf.AddQuad({-kWide, 0, -kDeep - 0.05f}, {kWide, 0, -kDeep - 0.05f}, {kWide, kHigh, -kDeep - 0.05f},
                  {-kWide, kHigh, -kDeep - 0.05f});
}

// Makes the hearth. It stands at the western wall and opens to the east.
void MakeHearth(ModelBuilder& hearth) {
    hearth.SetTexture("meadow\\stone.jpg", 20);
    hearth.AddBox({-5, 0, -10}, {4, 2, 10});
    hearth.AddBox({-5, 2, -9}, {2, 12, -5});
    hearth.AddBox({-5, 2, 5}, {2, 12, 9});
    hearth.AddBox({-5, 12, -9}, {2.5f, 15, 9});
    hearth.AddBox({-5, 15, -5}, {0, kWallHeight, 5});
    hearth.SetTexture("room\\soot.jpg");
    // The pillars leave an opening from z = -5 to 5, and this quad closes it at the back.
    hearth.AddQuad({-4.5f, 2, -5}, {-4.5f, 2, 5}, {-4.5f, 12, 5}, {-4.5f, 12, -5});
    hearth.SetTexture("meadow\\bark.jpg");
    for (const float z : {-2.0f, 0.4f, 2.4f}) hearth.AddBox({-3.5f, 2, z}, {0.5f, 3.2f, z + 1.2f});
    hearth.SetTexture("room\\fire.bmp");
    // The flames begin at 2.4, below the top of the logs at 3.2, so their lower edge is hidden in
    // the wood.
    for (const float x : {-2.5f, -1.0f})
        hearth.AddQuad({x, 2.4f, -4}, {x, 2.4f, 4}, {x, 10, 4}, {x, 10, -4}, true);
}

void MakeChest(ModelBuilder& chest) {
    chest.SetTexture(kWood, 12);
    chest.AddBox({-5, 0, -3}, {5, 4.4f, 3});
    chest.AddBox({-5.3f, 4.4f, -3.3f}, {5.3f, 6, 3.3f});
    chest.SetTexture("room\\soot.jpg", 90);
    // The bands are 0.2 larger than the lid at the front, back and top, so they stay visible
    // around it.
    for (const float x : {-3.6f, 2.8f}) chest.AddBox({x, 0, -3.5f}, {x + 0.8f, 6.2f, 3.5f});
}

void MakePlant(ModelBuilder& plant) {
    plant.SetTexture("meadow\\roof.jpg");
    // The pot is 4 high, and the leaves reach down to 6.5 - 4 = 2.5, which is below its rim.
    plant.AddTube({0, 0, 0}, {0, 4, 0}, 2, 2.8f, 9, 3);
    meadow::AddLeaves(plant, {0, 6.5f, 0}, {3.8f, 4, 3.8f});  // The leaves fill the top of the pot.
}

void MakeMat(ModelBuilder& mat) {
    mat.SetTexture("room\\mat.jpg", 6);  // With this size, the top of the mat shows the whole texture.
    mat.AddBox({-6, 0, -3}, {6, 0.25f, 3});
}

struct Model {
    const char* name;
    void (*make)(ModelBuilder&);
};
// The names become file names, and the world file finds the models by the names in kProps. So each
// name there must also be in this table.
constexpr Model kModels[] = {
    {"walls", MakeWalls}, {"table", MakeTable}, {"chair", MakeChair},
    {"bed", MakeBed},     {"shelf", MakeShelf}, {"hearth", MakeHearth},
    {"chest", MakeChest}, {"plant", MakePlant}, {"mat", MakeMat},
};

// Width and depth are the space on the floor after the turn: the chest is about 11 x 7, but takes
// 7 x 11 when turned by 90 degrees. A width of 0 means that the prop casts no shade and blocks no
// cells, as with the mat. The walls reach kThick further north than south, so their middle is
// kThick / 2 north of the room's.
constexpr Prop kProps[] = {
    {"walls", {0, kThick / 2}, 0, 0}, {"hearth", {kHearth.x - 1.5f, kHearth.y}, 9, 20},
    {"table", {4, 6}, 18, 11},        {"chair", {4, 15}, 5, 5},
    {"chair", {4, -3}, 5, 5, 180},    {"chair", {16, 6}, 5, 5, 90},
    {"bed", {32, 16}, 13, 24},        {"shelf", {-14, 27}, 16, 5},
    {"chest", {34, -6}, 7, 11, 90},   {"plant", {-35, 25}, 6, 6},
    {"plant", {35, -25}, 6, 6},       {"mat", {0, -26}, 0, 0},
};

}  // namespace

// The floor also uses this list for its shade and for the cells that are taken, so moving a prop
// changes all of them together.
std::span<const Prop> GetProps() { return kProps; }

void AddFurniture(GameFiles& files) {
    for (const Model& model : kModels) {
        // Each model gets a new builder, so no texture or shape carries over from the one before.
        ModelBuilder builder(model.name);
        model.make(builder);
        files.Add("model\\room\\" + std::string(model.name) + ".rsm", WriteModel(builder.GetResult()));
    }
}

}  // namespace room
