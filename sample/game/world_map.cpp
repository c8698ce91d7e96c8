// The image of the world map: an island with a meadow.
#include <cmath>

#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

// The game stretches this image over the whole screen. The positions in `mapPosTable.txt` are for a screen of
// 1280 x 1024 pixels, so they are twice as large as the positions in this image.
constexpr int kMapWidth = 640, kMapHeight = 504;

// From the outside to the inside: DrawWorld paints these as rings around the island.
constexpr Color kSea = 0xff5890c3, kFoam = 0xffcfe8f2, kSand = 0xffeadcae;
constexpr Color kGrass = 0xff93c36b, kMeadow = 0xffb4da7e, kForest = 0xff5f9450, kRock = 0xffa3a08f;

// Returns the island as a distance to its coast: negative inside, positive outside. `by` moves the
// coast outwards, or inwards if it is negative.
Shape MakeCoast(float by) {
    Shape coast{[by](Vec2 p) {
                    const float angle = std::atan2(p.y - 250, p.x - 320);
                    // The waves have whole numbers (3, 7 and 13) per turn, so the coast closes
                    // without a step where atan2 jumps from pi to -pi. The radius stays between
                    // 146 and 204. Even with 14 more and the stretch by 1.35, that is at most 295
                    // sideways, so the island fits into the image.
                    const float radius = 175 + 16 * std::sin(3 * angle + 1) + 9 * std::sin(7 * angle) +
                                         4 * std::sin(13 * angle + 2);
                    return std::hypot((p.x - 320) / 1.35f, p.y - 250) - radius - by;
                },
                {0, 0},
                {static_cast<float>(kMapWidth), static_cast<float>(kMapHeight)}};
    return coast;
}

void DrawTree(Painter& painter, float x, float y) {
    painter.Fill(Ellipse(x + 1.5f, y + 5, 6, 3), 0x40233018);
    painter.Fill(Polygon({{x, y - 9}, {x + 6, y + 4}, {x - 6, y + 4}}), kForest);
    // A lighter piece that leaves out the right side, so the light seems to come from the left.
    // DrawHill darkens its right side to match.
    painter.Fill(Polygon({{x, y - 9}, {x + 2, y + 4}, {x - 6, y + 4}}), Mix(kForest, kWhite, 0.15f));
}

void DrawHill(Painter& painter, float x, float y, float size) {
    painter.Fill(Polygon({{x, y - size}, {x + size, y + 4}, {x - size, y + 4}}), kRock);
    painter.Fill(Polygon({{x, y - size}, {x + size, y + 4}, {x + size * 0.1f, y + 4}}), 0xff86836f);
    // The snow has to stay inside the hill. With size 20, it is 6 wide on each side at 8 below the
    // peak, where the hill is 6.7 wide.
    painter.Fill(
        Polygon({{x, y - size}, {x + size * 0.3f, y - size * 0.6f}, {x - size * 0.3f, y - size * 0.6f}}),
        kWhite);
}

Painter DrawWorld() {
    Painter painter(kMapWidth, kMapHeight);
    // One colour, because windows show only 32 levels of each colour: a gradient would have stripes.
    painter.Fill(Box(0, 0, kMapWidth, kMapHeight), kSea);
    // Painted from the largest to the smallest, so that each shape leaves only a ring of the one
    // before: 3 pixels of foam, then 8 of sand, measured upwards or downwards.
    painter.Fill(MakeCoast(14), WithAlpha(kFoam, 0.25f));
    painter.Fill(MakeCoast(6), kFoam);
    painter.Fill(MakeCoast(3), kSand);
    painter.Fill(MakeCoast(-5), kGrass);
    painter.Fill(Ellipse(320, 247, 62, 54), kMeadow);
    constexpr Vec2 kHills[] = {{200, 150}, {232, 138}, {262, 152}, {420, 140}, {448, 152}};
    for (const Vec2& hill : kHills) DrawHill(painter, hill.x, hill.y, 20);
    for (int i = 0; i < 70; ++i) {
        // 2.4 is close to the golden angle, so the trees spread around without forming rows. They
        // are at least 90 away from the middle, which keeps the meadow free.
        const float angle = static_cast<float>(i) * 2.4f, far = 90 + static_cast<float>(i * 37 % 62);
        const Vec2 tree{320 + std::cos(angle) * far * 1.35f, 262 + std::sin(angle) * far};
        // Leaves out trees that would stand among the hills, whose feet are at y = 156 or higher
        // up.
        if (tree.y > 172) DrawTree(painter, tree.x, tree.y);
    }
    return painter;
}

// Adds two pictures per icon, such as "world_view_off" and "world_view_on", the second one with
// the face of a button under the mouse.
void AddIcon(GameFiles& files, const std::string& name, std::string_view sign, int size) {
    for (const bool isOn : {false, true}) {
        Painter painter(size, size);
        style::DrawButtonFace(painter, isOn ? style::ButtonState::Hover : style::ButtonState::Normal);
        const float middle = static_cast<float>(size) / 2, letters = static_cast<float>(size) * 0.7f;
        painter.DrawText(middle, middle - letters * 0.36f, sign, letters, style::kInk, Align::Center, true);
        AddInterfacePicture(files, BasicInterfacePath("world_") + name + (isOn ? "_on" : "_off"), painter);
    }
}

}  // namespace

void AddWorldMap(GameFiles& files) {
    Painter world = DrawWorld();
    // Has to come before the names are drawn, because both maps are made with the same painter.
    AddInterfacePicture(files, "worldmap", world);
    // The names of the map and of its monsters.
    for (const auto& [x, y, name] : {std::tuple{320.0f, 225.0f, "Sunrise Meadow"},
                                     {320.0f, 245.0f, "Meadow Hare"},
                                     {320.0f, 260.0f, "Moss Beetle"},
                                     {320.0f, 275.0f, "Brook Snail"}})
        world.DrawText(x, y, name, 11, style::kInk, Align::Center, true);
    AddInterfacePicture(files, "worldmap_mob", world);
    Painter title(1024, style::kTitleHeight);
    style::DrawTitleBar(title, "The world");
    AddInterfacePicture(files, "titlebarmap", title);
    AddIcon(files, "view", "A", 13);
    AddIcon(files, "close", "x", 13);
    AddIcon(files, "mob", "M", 36);
}
