// The textures of the props on the meadow.
#include <algorithm>
#include <cmath>
#include <string>

#include "sample/game/game_files.h"
#include "sample/game/meadow/model_builder.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/meadow/tiling_picture.h"
#include "sample/game/shading.h"

namespace meadow {

namespace {

// Draws leaves at random positions. If `rows` is greater than 1, no leaf lies across two rows.
void PutLeaves(TilingPicture& picture, int count, int rows = 1) {
    constexpr Vec3 kDark{0.17f, 0.36f, 0.16f}, kLight{0.60f, 0.76f, 0.30f};
    for (int i = 0; i < count; ++i) {
        // `order` rises from 0 to nearly 1, and later leaves are painted over earlier ones, so the
        // light ones end up on top and the dark ones deep inside.
        const float order = static_cast<float>(i) / static_cast<float>(count), size = picture.Random(4.5f, 8);
        const Vec2 tip{picture.Random(-size, size), picture.Random(-size, size) * 0.7f};
        Vec2 at = picture.GetRandomPoint();
        if (rows > 1) {
            // `room` covers half the width of the leaf, 0.375 of its size, and the 1.5 by which
            // its shadow lies lower. The largest leaf needs 2 * 4.7 + 5.6 = 15 pixels. Rows must
            // be at least that high, since std::clamp requires that its lower bound doesn't exceed
            // the upper one; a picture of 128 pixels thus allows at most 8 rows.
            const float row = picture.Size() / static_cast<float>(rows), room = size * 0.4f + 1.5f;
            const float above = room - std::min(tip.y, 0.0f), below = room + std::max(tip.y, 0.0f);
            at.y = row * std::floor(at.y / row) + std::clamp(std::fmod(at.y, row), above, row - below);
        }
        const Vec3 green = Blend(kDark, kLight, order * picture.Random(0.6f, 1));
        picture.Draw(Line({0, 0}, tip, size * 0.75f), {at.x, at.y + 1.5f}, ToColor(green * 0.6f, 0.7f));
        picture.Draw(Line({0, 0}, tip, size * 0.75f), at, ToColor(green));
    }
}

Painter PaintDenseLeaves() {
    TilingPicture picture(128, 3);
    picture.Fill([](Vec2) { return 0xff2a5428; });
    PutLeaves(picture, 420);
    return picture.GetResult();
}

// Nothing is filled behind the leaves, so the gaps between them stay empty and get the key colour
// when the picture is saved as .bmp.
Painter PaintLooseLeaves() {
    TilingPicture picture(128, 4);
    PutLeaves(picture, 170, kLeafRows);
    return picture.GetResult();
}

Painter PaintNeedles() {
    Painter picture(128, 64);
    constexpr Vec3 kDark{0.10f, 0.28f, 0.20f}, kLight{0.36f, 0.58f, 0.34f};
    // The ground ends at 53, above the lower edge of the picture. Below it only the tips of the
    // needles are drawn, which gives the layers of a pine a ragged edge.
    picture.Fill(Box(-1, -1, 130, 54), VerticalGradient(0, ToColor(kLight * 0.8f), 54, ToColor(kDark)));
    const Noise noise(8, 16);
    for (int row = 0; row < 7; ++row) {
        // The tufts stand 8 pixels apart. In even rows the one at i = 16 has its foot at 128, and
        // shows the half that the left edge cuts off the one at i = 0.
        for (int i = 0; i <= 16; ++i) {
            const auto step = static_cast<float>(i) + (row % 2 == 0 ? 0 : 0.5f),
                       y = static_cast<float>(row) * 8;
            const float length = 10 + 6 * noise.At(static_cast<float>(i), y + 0.5f);
            const Vec3 green = Blend(kDark, kLight, 0.25f + 0.1f * static_cast<float>(row));
            const Vec2 foot{step * 8, y - 2};
            picture.Fill(
                Polygon({{foot.x - 5, foot.y}, {foot.x + 5, foot.y}, {foot.x + 0.5f, foot.y + length + 3}}),
                ToColor(green * 0.66f));
            picture.Fill(Polygon({{foot.x - 4, foot.y}, {foot.x + 4, foot.y}, {foot.x, foot.y + length}}),
                         ToColor(green));
        }
    }
    return picture;
}

Painter PaintBark() {
    TilingPicture picture(64, 5);
    picture.Fill([](Vec2) { return 0xff7a5a40; });
    for (int i = 0; i < 90; ++i) {
        const float length = picture.Random(8, 26);
        const Vec3 brown = Blend({0.33f, 0.23f, 0.17f}, {0.66f, 0.50f, 0.36f}, picture.Random(0, 1));
        picture.Draw(Line({0, 0}, {picture.Random(-2, 2), length}, picture.Random(1.5f, 3.5f)),
                     picture.GetRandomPoint(), ToColor(brown, 0.85f));
    }
    return picture.GetResult();
}

Painter PaintPlanks() {
    TilingPicture picture(64, 6);
    picture.Fill([](Vec2) { return 0xff4c3424; });
    for (int i = 0; i < 4; ++i) {
        const float y = static_cast<float>(i) * 16;
        const Vec3 wood = Blend({0.62f, 0.45f, 0.29f}, {0.76f, 0.58f, 0.38f}, picture.Random(0, 1));
        // A plank covers 14.4 of its 16 pixels; the dark ground in the other 1.6 is the gap.
        picture.Draw(Box(0, 0, 64, 14.4f), {0, y}, ToColor(wood));
        picture.Draw(Box(0, 0, 64, 1.6f), {0, y}, ToColor(wood * 1.18f, 0.8f));
        for (int vein = 0; vein < 7; ++vein)
            picture.Draw(Line({0, 0}, {picture.Random(10, 34), 0}, 1),
                         {picture.Random(0, 64), y + picture.Random(3, 13)},
                         ToColor(wood * picture.Random(0.7f, 0.88f), 0.7f));
    }
    return picture.GetResult();
}

// Calls `putBlock` for each block of a wall. Every other row is shifted by half a block.
template <typename PutBlock>
void LayRows(TilingPicture& picture, int rows, int columns, const PutBlock& putBlock) {
    const float width = picture.Size() / static_cast<float>(columns);
    const float height = picture.Size() / static_cast<float>(rows);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // In odd rows the last block reaches half a block past the right edge, so it depends
            // on the picture continuing it at the left edge. The number of rows must be even, or
            // two rows with the same shift would meet where the picture repeats.
            const float shift = row % 2 == 0 ? 0 : 0.5f;
            putBlock(Vec2{(static_cast<float>(column) + shift) * width, static_cast<float>(row) * height},
                     width, height);
        }
    }
}

Painter PaintStone() {
    TilingPicture picture(128, 7);
    picture.Fill([](Vec2) { return 0xff6a6860; });
    LayRows(picture, 6, 4, [&](Vec2 at, float width, float height) {
        const Vec3 grey = Blend({0.56f, 0.54f, 0.50f}, {0.80f, 0.77f, 0.69f}, picture.Random(0, 1));
        const float in = picture.Random(1, 2.2f);
        picture.Draw(Box(in, in, width - 2 * in, height - 2 * in, 5), at, ToColor(grey * 0.78f));
        picture.Draw(Box(in, in, width - 2 * in - 1.5f, height - 2 * in - 2.5f, 5), at, ToColor(grey));
        for (int i = 0; i < 5; ++i)
            picture.Draw(Ellipse(0, 0, picture.Random(1, 3), picture.Random(0.8f, 1.6f)),
                         {at.x + picture.Random(5, width - 5), at.y + picture.Random(4, height - 5)},
                         ToColor(grey * picture.Random(0.82f, 1.1f), 0.6f));
    });
    return picture.GetResult();
}

Painter PaintRoof() {
    TilingPicture picture(128, 9);
    picture.Fill([](Vec2) { return 0xff5e2c26; });
    LayRows(picture, 8, 8, [&](Vec2 at, float width, float height) {
        const Vec3 red = Blend({0.66f, 0.30f, 0.22f}, {0.86f, 0.46f, 0.32f}, picture.Random(0, 1));
        // With rows 16 high, a tile reaches from 6 above its row to 15 below that start, and so
        // covers the end of the row painted before it except beside its rounded corners. The
        // lighter face ends at 13, which leaves 2 dark pixels as a lower edge.
        picture.Draw(Box(0.5f, -6, width - 1, height + 5, 6), at, ToColor(red * 0.62f));
        picture.Draw(Box(0.8f, -6, width - 1.6f, height + 3, 6), at, ToColor(red));
        picture.Draw(Box(3, 1, 3, height - 6, 1.5f), at, ToColor(red * 1.2f, 0.5f));
    });
    return picture.GetResult();
}

Painter PaintRock() {
    TilingPicture picture(64, 10);
    const Noise noise(10, 4);
    picture.Fill([&](Vec2 p) {
        const float lump = noise.FractalAt(p.x / 16, p.y / 16, 4);
        // Stretches the middle of the noise over the whole range of greys: 0.21 gives about 0 and
        // 0.79 about 1.
        const Vec3 grey = Blend({0.42f, 0.42f, 0.42f}, {0.80f, 0.78f, 0.73f}, lump * 1.7f - 0.35f);
        return ToColor(Blend(grey, {0.44f, 0.55f, 0.30f},
                             SmoothStep(0.58f, 0.75f, noise.FractalAt(p.x / 16 + 9, p.y / 16, 2))));
    });
    return picture.GetResult();
}

// --- Half-timbered walls

constexpr Color kPlaster = 0xfff3e6c8, kPlasterLow = 0xffdcc9a4, kBeam = 0xff76502f, kBeamLit = 0xff99703f;

void PutBeam(Painter& wall, Vec2 from, Vec2 to, float width) {
    wall.Fill(Line(from, to, width), kBeam);
    wall.Fill(Line({from.x - 1, from.y - 1}, {to.x - 1, to.y - 1}, width * 0.4f), WithAlpha(kBeamLit, 0.7f));
}

// `x` and `y` are the middle of the window. The order counts: the glint lies on the glass, the
// bars on the glint, and the flowers hide the upper edge of their box.
void PutWindow(Painter& wall, float x, float y) {
    wall.Fill(Box(x - 15, y - 17, 30, 34, 2), kBeam);
    wall.Fill(Box(x - 11, y - 13, 22, 26), VerticalGradient(y - 13, 0xff9cc8e0, y + 13, 0xff4a7898));
    wall.Fill(Polygon({{x - 9, y + 11}, {x + 3, y - 12}, {x + 8, y - 12}, {x - 4, y + 11}}), 0x60ffffff);
    wall.Fill(Box(x - 1, y - 13, 2, 26), kBeam);
    wall.Fill(Box(x - 11, y - 1, 22, 2), kBeam);
    wall.Fill(Box(x - 17, y + 16, 34, 6, 2), 0xff8a4a34);  // A box with flowers.
    for (int i = 0; i < 7; ++i) {
        const auto at = static_cast<float>(i);
        wall.Fill(Ellipse(x - 14 + at * 4.6f, y + 15 - static_cast<float>(i % 2) * 2, 3.4f, 3),
                  i % 2 == 0 ? 0xffe8607a : 0xff6a9a44);
    }
}

// The front, the back and the gable all start from this, so their beams match. The uprights mirror
// each other around x = 128: 5 and 251, 66 and 190.
Painter BeginWall() {
    Painter wall(256, 128);
    const Noise noise(13);
    wall.Fill(Box(-1, -1, 258, 130), [&](Vec2 p) {
        return Mix(kPlaster, kPlasterLow, p.y / 190 + 0.6f * (noise.FractalAt(p.x / 22, p.y / 16, 3) - 0.3f));
    });
    for (const float x : {5.0f, 66.0f, 190.0f, 251.0f}) PutBeam(wall, {x, 0}, {x, 128}, 9);
    PutBeam(wall, {0, 4}, {256, 4}, 9);
    PutBeam(wall, {0, 122}, {256, 122}, 12);
    return wall;
}

// Here `x` and `y` are the upper left corner of the frame, not the middle as in PutWindow. The
// leaf is 44 wide, so lines every 11 pixels divide it into four planks.
void PutDoor(Painter& wall, float x, float y) {
    wall.Fill(Box(x, y, 56, 116, 4), kBeam);
    wall.Fill(Box(x + 6, y + 6, 44, 108, 2), 0xff3f7a70);
    for (float plank = x + 6; plank < x + 48; plank += 11)
        wall.Fill(Box(plank, y + 6, 1.5f, 108), 0xff2c5a54);
    for (const float hinge : {22.0f, 88.0f}) wall.Fill(Box(x + 6, y + hinge, 44, 4), 0xff3a3a3c);
    wall.Fill(Ellipse(x + 43, y + 62, 3, 3), 0xffe8c050);
}

Painter PaintFront() {
    Painter wall = BeginWall();
    for (const float x : {36.0f, 220.0f}) PutWindow(wall, x, 58);
    // The door spans 100 to 156, centred on 128, and its frame ends at 130, just past the lower
    // edge. It has to come after BeginWall, whose lowest beam it interrupts.
    PutDoor(wall, 100, 14);
    return wall;
}

Painter PaintDoor() {
    Painter door(64, 128);
    door.Fill(Box(-1, -1, 66, 130), kBeam);
    PutDoor(door, 4, 8);
    return door;
}

// This picture also covers the side walls of the house and the tower of the mill, so changes show
// there too.
Painter PaintBack() {
    Painter wall = BeginWall();
    PutWindow(wall, 128, 58);
    PutBeam(wall, {10, 118}, {62, 10}, 8);
    PutBeam(wall, {246, 118}, {194, 10}, 8);
    return wall;
}

Painter PaintGable() {
    Painter wall = BeginWall();
    for (const float x : {36.0f, 98.0f, 158.0f, 220.0f}) PutBeam(wall, {x, 0}, {x, 128}, 8);
    PutBeam(wall, {2, 126}, {128, 0}, 12);
    PutBeam(wall, {254, 126}, {128, 0}, 12);
    return wall;
}

// --- Small props

Painter PaintFlowers() {
    constexpr Color kPetals[] = {0xffffffff, 0xfff27a9a, 0xffffd050};
    constexpr int kFlowers = 19;
    TilingPicture picture(128, 11);
    PutLeaves(picture, 110);
    for (int i = 0; i < kFlowers; ++i) {
        // Spreads the flowers in a spiral. The step of 2.4 radians is close to the golden angle,
        // and the square root keeps the density even from the middle outwards. The last flower is
        // about 52.8 from the middle and reaches 10.2 further, so it stays within the 64 pixels to
        // the edge.
        const float away = 8 + 46 * std::sqrt(static_cast<float>(i) / kFlowers),
                    turn = 2.4f * static_cast<float>(i);
        const Vec2 at{64 + away * std::cos(turn), 64 + away * std::sin(turn)};
        for (int petal = 0; petal < 5; ++petal) {
            const float angle = 2 * kPi * static_cast<float>(petal) / 5 + turn;
            picture.Draw(Ellipse(5.4f * std::cos(angle), 5.4f * std::sin(angle), 4.8f, 4.8f), at,
                         kPetals[i % 3]);
        }
        picture.Draw(Ellipse(0, 0, 3.4f, 3.4f), at, 0xffe89830);
    }
    return picture.GetResult();
}

Painter PaintReeds() {
    Painter picture(64, 96);
    for (int i = 0; i < 15; ++i) {
        // Multiplying and taking the remainder scatters the reeds without a random generator. The
        // first three stand at x = 8, 15 and 22 and end at 6, 19 and 32, so neighbours differ in
        // height.
        const float x = 8 + static_cast<float>(i * 7 % 48), lean = static_cast<float>(i * 5 % 11) - 5;
        const float top = 6 + static_cast<float>(i * 13 % 40);
        picture.Fill(
            Polygon({{x - 2.4f, 97}, {x + 2.4f, 97}, {x + lean, top}}),
            ToColor(Blend({0.25f, 0.42f, 0.20f}, {0.62f, 0.72f, 0.34f}, static_cast<float>(i % 5) / 4)));
        if (i % 4 == 0) picture.Fill(Line({x + lean, top}, {x + lean, top + 15}, 5), 0xff70482c);
    }
    return picture;
}

Painter PaintSail() {
    Painter picture(32, 128);
    picture.Fill(Box(0, 0, 32, 128), VerticalGradient(0, 0xfffbf3e0, 128, 0xffe4d4b4));
    for (float y = 0; y < 128; y += 16) picture.Fill(Box(0, y, 32, 2.5f), 0xff94703f);
    for (const float x : {0.0f, 28.5f}) picture.Fill(Box(x, 0, 3.5f, 128), 0xff94703f);
    return picture;
}

struct Cladding {
    std::string_view name;
    Painter (*paint)();
};
// The ending decides how a picture is saved: those that rely on gaps, such as the loose leaves and
// the reeds, have to be .bmp. The models pass the same names to SetTexture, so both must change
// together.
constexpr Cladding kCladdings[] = {
    {"leaves.jpg", PaintDenseLeaves}, {"leaves.bmp", PaintLooseLeaves}, {"needles.bmp", PaintNeedles},
    {"bark.jpg", PaintBark},          {"planks.jpg", PaintPlanks},      {"stone.jpg", PaintStone},
    {"roof.jpg", PaintRoof},          {"rock.jpg", PaintRock},          {"front.jpg", PaintFront},
    {"back.jpg", PaintBack},          {"flowers.bmp", PaintFlowers},    {"reeds.bmp", PaintReeds},
    {"gable.jpg", PaintGable},        {"door.jpg", PaintDoor},          {"sail.bmp", PaintSail},
};

}  // namespace

void AddPropTextures(GameFiles& files) {
    for (const Cladding& cladding : kCladdings) {
        const Painter painter = cladding.paint();
        const bool isJpg = cladding.name.ends_with(".jpg");
        // JPEG has no transparency, so only the .bmp pictures mark their empty pixels, with a key
        // colour.
        files.Add("texture\\meadow\\" + std::string(cladding.name),
                  isJpg ? WriteJpg(painter.GetPicture()) : WriteBmp(painter.GetColorKeyedPicture()));
    }
}

}  // namespace meadow
