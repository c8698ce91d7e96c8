// What stands in the room, and its walls.
#include <string>

#include "sample/game/game_files.h"
#include "sample/game/meadow/solid.h"
#include "sample/game/room/plan.h"

namespace room {

namespace {

using meadow::Solid;

constexpr const char* kWood = "meadow\\planks.jpg";

constexpr float kThick = 3;  // of the northern wall: only its top is seen

// Seen from inside only: whoever looks in from outside looks through them.
void MakeWalls(Solid& walls) {
    const Vec3 up{0, kWallHeight, 0};
    const Vec3 corners[] = {{-kHalfWidth, 0, kHalfDepth},
                            {kHalfWidth, 0, kHalfDepth},
                            {kHalfWidth, 0, -kHalfDepth},
                            {-kHalfWidth, 0, -kHalfDepth}};
    constexpr const char* kPictures[] = {"room\\window.jpg", "room\\wall.jpg", "room\\wall.jpg",
                                         "room\\wall.jpg"};
    for (int i = 0; i < 4; ++i) {
        const Vec3 &from = corners[i], &to = corners[(i + 1) % 4], middle = (from + to) * 0.5f;
        walls.Wear(kPictures[i]);
        walls.Quad(from, middle, middle + up, from + up);
        walls.Quad(middle, to, to + up, middle + up);
    }
    walls.Wear(kWood, 2 * kHalfWidth);
    walls.Quad(corners[0] + up, corners[1] + up, corners[1] + up + Vec3{0, 0, kThick},
               corners[0] + up + Vec3{0, 0, kThick});
}

void AddLegs(Solid& solid, float width, float depth, float height) {
    for (const float x : {-width / 2, width / 2 - 1}) {
        for (const float z : {-depth / 2, depth / 2 - 1}) solid.Box({x, 0, z}, {x + 1, height, z + 1});
    }
}

void MakeTable(Solid& table) {
    table.Wear(kWood, 20);
    AddLegs(table, 16, 9, 6);
    table.Box({-9, 6, -5.5f}, {9, 7, 5.5f});
    table.Wear("room\\cloth.jpg", 8);
    table.Box({-4, 7, -5.7f}, {4, 7.15f, 5.7f});
    table.Wear("meadow\\bark.jpg");  // a loaf
    table.Ball({1, 7.8f, 0.5f}, {2, 1, 1.2f});
}

void MakeChair(Solid& chair) {
    chair.Wear(kWood, 12);
    AddLegs(chair, 5, 5, 3.6f);
    chair.Box({-2.7f, 3.6f, -2.7f}, {2.7f, 4.3f, 2.7f});
    chair.Box({-2.5f, 4.3f, 1.8f}, {2.5f, 10, 2.5f});
}

void MakeBed(Solid& bed) {
    bed.Wear(kWood, 22);
    bed.Box({-6, 0, -11}, {6, 3.5f, 11});
    bed.Box({-6.5f, 0, 11}, {6.5f, 9, 12});
    bed.Box({-6.5f, 0, -12}, {6.5f, 6, -11});
    bed.Wear("room\\blanket.jpg", 15);
    bed.Box({-5.8f, 3.5f, -10.8f}, {5.8f, 5.2f, 4});
    bed.Wear("room\\cloth.jpg", 12);
    bed.Box({-5.6f, 3.5f, 4}, {5.6f, 4.8f, 10.8f});
    bed.Box({-4, 4.8f, 5.5f}, {4, 6, 10});
}

void MakeShelf(Solid& shelf) {
    constexpr float kWide = 8, kDeep = 2.2f, kHigh = 20;
    shelf.Wear(kWood, 20);
    shelf.Box({-kWide, 0, -kDeep}, {kWide, kHigh, kDeep});
    shelf.Wear("room\\books.jpg");
    shelf.Quad({-kWide, 0, -kDeep - 0.05f}, {kWide, 0, -kDeep - 0.05f}, {kWide, kHigh, -kDeep - 0.05f},
               {-kWide, kHigh, -kDeep - 0.05f});
}

// Against the western wall, open to the east.
void MakeHearth(Solid& hearth) {
    hearth.Wear("meadow\\stone.jpg", 20);
    hearth.Box({-5, 0, -10}, {4, 2, 10});
    hearth.Box({-5, 2, -9}, {2, 12, -5});
    hearth.Box({-5, 2, 5}, {2, 12, 9});
    hearth.Box({-5, 12, -9}, {2.5f, 15, 9});
    hearth.Box({-5, 15, -5}, {0, kWallHeight, 5});
    hearth.Wear("room\\soot.jpg");
    hearth.Quad({-4.5f, 2, -5}, {-4.5f, 2, 5}, {-4.5f, 12, 5}, {-4.5f, 12, -5});
    hearth.Wear("meadow\\bark.jpg");
    for (const float z : {-2.0f, 0.4f, 2.4f}) hearth.Box({-3.5f, 2, z}, {0.5f, 3.2f, z + 1.2f});
    hearth.Wear("room\\fire.bmp");
    for (const float x : {-2.5f, -1.0f})
        hearth.Quad({x, 2.4f, -4}, {x, 2.4f, 4}, {x, 10, 4}, {x, 10, -4}, true);
}

void MakeChest(Solid& chest) {
    chest.Wear(kWood, 12);
    chest.Box({-5, 0, -3}, {5, 4.4f, 3});
    chest.Box({-5.3f, 4.4f, -3.3f}, {5.3f, 6, 3.3f});
    chest.Wear("room\\soot.jpg", 90);
    for (const float x : {-3.6f, 2.8f}) chest.Box({x, 0, -3.5f}, {x + 0.8f, 6.2f, 3.5f});
}

void MakePlant(Solid& plant) {
    plant.Wear("meadow\\roof.jpg");
    plant.Tube({0, 0, 0}, {0, 4, 0}, 2, 2.8f, 9, 3);
    meadow::AddLeaves(plant, {0, 6.5f, 0}, {3.8f, 4, 3.8f});  // it fills the pot's mouth
}

void MakeMat(Solid& mat) {
    mat.Wear("room\\mat.jpg", 6);  // its whole picture lies on top
    mat.Box({-6, 0, -3}, {6, 0.25f, 3});
}

struct Model {
    const char* name;
    void (*make)(Solid&);
};
constexpr Model kModels[] = {
    {"walls", MakeWalls}, {"table", MakeTable}, {"chair", MakeChair},
    {"bed", MakeBed},     {"shelf", MakeShelf}, {"hearth", MakeHearth},
    {"chest", MakeChest}, {"plant", MakePlant}, {"mat", MakeMat},
};

constexpr Thing kThings[] = {
    {"walls", {0, kThick / 2}, 0, 0}, {"hearth", {kHearth.x - 1.5f, kHearth.y}, 9, 20},
    {"table", {4, 6}, 18, 11},        {"chair", {4, 15}, 5, 5},
    {"chair", {4, -3}, 5, 5, 180},    {"chair", {16, 6}, 5, 5, 90},
    {"bed", {32, 16}, 13, 24},        {"shelf", {-14, 27}, 16, 5},
    {"chest", {34, -6}, 7, 11, 90},   {"plant", {-35, 25}, 6, 6},
    {"plant", {35, -25}, 6, 6},       {"mat", {0, -26}, 0, 0},
};

}  // namespace

std::span<const Thing> Things() { return kThings; }

void AddFurniture(GameFiles& files) {
    for (const Model& model : kModels) {
        Solid solid(model.name);
        model.make(solid);
        files.Add("model\\room\\" + std::string(model.name) + ".rsm", WriteModel(solid.Done()));
    }
}

}  // namespace room
