// The textures of the room's walls, floor and furniture, and its minimap.
#include <string>

#include "sample/game/game_files.h"
#include "sample/game/meadow/tiling_picture.h"
#include "sample/game/room/plan.h"
#include "sample/game/shading.h"

namespace room {

namespace {

using meadow::TilingPicture;

constexpr Color kPlaster = 0xfff0e2c4, kPlasterLow = 0xffd2bc94, kBeam = 0xff6e4a2c, kBeamLit = 0xff97703f;

void PutBeam(Painter& wall, const Shape& beam, const Shape& edge) {
    wall.Fill(beam, kBeam);
    wall.Fill(edge, WithAlpha(kBeamLit, 0.7f));
}

// Paints from back to front: plaster, panels, then beams over the seams. The seed of the noise is
// fixed, so the wall that PaintWindow starts from has the same plaster as the plain one.
Painter PaintWall() {
    Painter wall(128, 128);
    const Noise noise(31);
    wall.Fill(Box(-1, -1, 130, 130), [&](Vec2 p) {
        // The share of the darker plaster grows downwards. With noise of 0.5 it is 0.12 at the top
        // and 84 / 170 + 0.12 = 0.61 where the panels begin.
        return Mix(kPlaster, kPlasterLow, p.y / 170 + 0.6f * (noise.FractalAt(p.x / 20, p.y / 15, 3) - 0.3f));
    });
    wall.Fill(Box(-1, 84, 130, 46), kBeam);  // Wooden panels up to the height of a chair.
    // Seven boards, from x = 2 to x = 110. Each is 15 wide in a step of 18, so 3 pixels of dark
    // wood stay visible between them.
    for (float x = 2; x < 128; x += 18) {
        wall.Fill(Box(x, 90, 15, 30), 0xff84592f);
        wall.Fill(Box(x, 90, 15, 2), kBeamLit);
    }
    PutBeam(wall, Box(-1, 0, 130, 9), Box(-1, 1, 130, 2));
    PutBeam(wall, Box(-1, 80, 130, 6), Box(-1, 80, 130, 2));
    // Half of each post lies outside the picture. Where two walls meet, the last 4 pixels of one
    // and the first 4 of the next form a single post, lit on its left edge.
    for (const float x : {-4.0f, 124.0f}) PutBeam(wall, Box(x, 0, 8, 128), Box(x, 0, 2, 128));
    return wall;
}

Painter PaintWindow() {
    Painter wall = PaintWall();
    wall.Fill(Box(36, 18, 56, 56, 3), kBeam);
    wall.Fill(Box(41, 23, 46, 46), VerticalGradient(23, 0xffcfe8f6, 69, 0xff9ec98c));
    wall.Fill(Ellipse(52, 66, 14, 8), 0xff6ea05a);
    wall.Fill(Ellipse(78, 68, 16, 10), 0xff5c9050);
    wall.Fill(Box(41, 62, 46, 7), 0xff86b25e);
    wall.Fill(Box(62, 23, 4, 46), kBeam);
    wall.Fill(Box(41, 44, 46, 4), kBeam);
    for (const float x : {30.0f, 84.0f})
        wall.Fill(Box(x, 16, 14, 58, 4), VerticalGradient(16, 0xffc85a48, 74, 0xff96382e));
    wall.Fill(Box(26, 12, 76, 5, 2), 0xff3a2a20);
    return wall;
}

Painter PaintFloor() {
    TilingPicture floor(256, 41);
    floor.Fill([](Vec2) { return 0xff4a3020; });
    constexpr int kBoards = 8;
    constexpr float kWide = 256.0f / kBoards;
    for (int i = 0; i < kBoards; ++i) {
        // A random joint for each row staggers the ends of the boards. Two halves of 128 fill the
        // width of 256, but at.x can pass 256, so the row depends on TilingPicture to wrap it
        // round.
        const float y = static_cast<float>(i) * kWide, joint = floor.Random(0, 256);
        for (int half = 0; half < 2; ++half) {
            const Vec3 wood = Blend({0.56f, 0.38f, 0.23f}, {0.70f, 0.50f, 0.32f}, floor.Random(0, 1));
            const Vec2 at{joint + 128 * static_cast<float>(half), y};
            floor.Draw(Box(0, 0, 126.5f, kWide - 1.6f), at, ToColor(wood));
            floor.Draw(Box(0, 0, 126.5f, 1.6f), at, ToColor(wood * 1.16f, 0.8f));
            // The ranges keep the grain on its board: a line starts at most 50 from the board's
            // end and is at most 70 long, so it stops at 120 of 126.5.
            for (int vein = 0; vein < 9; ++vein)
                floor.Draw(Line({0, 0}, {floor.Random(20, 70), floor.Random(-1, 1)}, 1),
                           {at.x + floor.Random(2, 50), y + floor.Random(4, kWide - 4)},
                           ToColor(wood * floor.Random(0.74f, 0.9f), 0.7f));
            for (const float nail : {4.0f, 122.0f})
                floor.Draw(Ellipse(0, 0, 1.4f, 1.4f), {at.x + nail, y + kWide / 2}, 0xff3a2a20);
        }
    }
    return floor.GetResult();
}

Painter PaintRug() {
    Painter rug(192, 128);
    rug.Fill(Box(-1, -1, 194, 130), 0xff7c2430);
    rug.Fill(Ring(Box(6, 6, 180, 116), 4), 0xffe4bc5c);
    rug.Fill(Ring(Box(16, 16, 160, 96), 3), 0xff2e5a6a);
    for (int i = 0; i < 5; ++i) {
        const float x = 32 + 32 * static_cast<float>(i);
        rug.Fill(Polygon({{x, 42}, {x + 14, 64}, {x, 86}, {x - 14, 64}}),
                 i % 2 == 0 ? 0xffe4bc5c : 0xff2e5a6a);
        rug.Fill(Polygon({{x, 52}, {x + 8, 64}, {x, 76}, {x - 8, 64}}), 0xffa83a40);
    }
    return rug;
}

Painter PaintCloth() {
    Painter cloth(32, 32);
    cloth.Fill(Box(-1, -1, 34, 34), 0xfff2ead8);
    for (const float x : {3.0f, 27.0f}) cloth.Fill(Box(x, -1, 2, 34), 0xffc05048);
    return cloth;
}

Painter PaintBlanket() {
    Painter blanket(64, 64);
    for (int i = 0; i < 16; ++i) {
        const float x = static_cast<float>(i % 4) * 16, y = static_cast<float>(i / 4) * 16;
        // Adding the row, i / 4, makes a chequered pattern. Without it each column would have a
        // single colour, as a row has four squares. For i = 4 the sum is 5, so the second row
        // begins with the light colour.
        blanket.Fill(Box(x, y, 16, 16), (i + i / 4) % 2 == 0 ? 0xff3e6c8a : 0xffc9d8c4);
        blanket.Fill(Ring(Box(x, y, 16, 16), 1), 0xff2c4c64);
    }
    return blanket;
}

Painter PaintBooks() {
    constexpr Color kSpines[] = {0xffa83a40, 0xff3e6c8a, 0xff5c8a4a, 0xffd8a848, 0xff6a4a7a, 0xffe0d4b8};
    Painter books(128, 160);
    books.Fill(Box(-1, -1, 130, 162), 0xff3c2818);
    for (int board = 0; board < 4; ++board) {
        const float foot = 38 + 40 * static_cast<float>(board);
        float x = 6;
        for (int i = 0; x < 116; ++i) {
            // Gives 0 to 10 in a mixed but fixed order. As 7 and 11 have no common divisor, eleven
            // places in a row all differ. Kind 4 leaves a gap. The tallest book, kind 10, is 32
            // high and stays clear of the board above, whose lower edge is 36 over this foot.
            const int kind = (board * 5 + i * 7) % 11;
            const float wide = 6 + static_cast<float>(kind % 4) * 1.5f, high = 22 + static_cast<float>(kind);
            if (kind != 4) {
                books.Fill(Box(x, foot - high, wide, high, 1), kSpines[kind % 6]);
                books.Fill(Box(x + 1, foot - high + 4, wide - 2, 2), 0xb0fff0c0);
            }
            x += wide + 1;
        }
        books.Fill(Box(-1, foot, 130, 4), kBeamLit);
    }
    // The side boards must come last. A book may start just before 116 and reach past 126, and the
    // board from 123 on covers its end.
    for (const float x : {-1.0f, 123.0f}) books.Fill(Box(x, -1, 6, 162), kBeamLit);
    return books;
}

Painter PaintSoot() {
    Painter soot(16, 16);
    soot.Fill(Box(-1, -1, 18, 18), 0xff2a2422);
    return soot;
}

Painter PaintDark() {
    Painter dark(8, 8);
    dark.Fill(Box(-1, -1, 10, 10), 0xff000000);
    return dark;
}

Painter PaintFire() {
    Painter fire(64, 64);
    for (int i = 0; i < 5; ++i) {
        const auto at = static_cast<float>(i);
        const float x = 8 + 12 * at, top = 8 + 14 * static_cast<float>(i % 2) + 4 * static_cast<float>(i % 3);
        // From the outer flame to the inner one: each is narrower by `in` on both sides, and its
        // tip is 0, 16 or 28 lower. A larger flame painted later would hide the smaller ones. The
        // rest of the picture stays empty, which needs the colour key of the BMP.
        for (const auto& [in, color] :
             {std::pair{0.0f, 0xffe0561cu}, {4.0f, 0xfff8a830u}, {7.0f, 0xfffff0a0u}})
            fire.Fill(Polygon({{x - 12 + in, 65}, {x + 12 - in, 65}, {x + 1, top + in * 4}}), color);
    }
    return fire;
}

Painter PaintMat() {
    Painter mat(64, 32);
    mat.Fill(Box(-1, -1, 66, 34), 0xffa08048);
    for (float x = 0; x < 64; x += 4) mat.Fill(Box(x, -1, 1.5f, 34), 0xff80643a);
    mat.Fill(Ring(Box(2, 2, 60, 28), 3), 0xff5c4426);
    return mat;
}

// Draws the minimap. The area around the walls stays empty.
Painter PaintMinimap() {
    constexpr int kSize = 256;
    constexpr float kPixels = static_cast<float>(kSize) / (kColumns * kCubeSize);
    Painter map(kSize, kSize);
    const auto put = [&](Vec2 at, float width, float depth, Color color) {
        // Turns the middle of an area into the top left corner of a box. The minus is there
        // because z grows northwards and the picture's y downwards. With about 2.13 pixels per
        // unit, an area of 30 by 20 at (5, -10) starts at (106.7, 128).
        map.Fill(Box(kSize / 2 + (at.x - width / 2) * kPixels, kSize / 2 - (at.y + depth / 2) * kPixels,
                     width * kPixels, depth * kPixels, 3),
                 color);
    };
    put({0, 0}, 2 * kHalfWidth + 4, 2 * kHalfDepth + 4, 0xfff0e2c4);
    put({0, 0}, 2 * kHalfWidth, 2 * kHalfDepth, 0xff9c6c42);
    put({5, -10}, 30, 20, 0xffa83a40);
    for (const Prop& prop : GetProps()) {
        if (prop.width != 0) put(prop.at, prop.width, prop.depth, 0xff54381f);
    }
    return map;
}

struct Named {
    const char* name;
    Painter (*paint)();
};
// The ending of the name chooses the format in AddPictures: .jpg gives a JPG, anything else a BMP
// with a colour key. The minimap isn't listed, because it belongs in another folder.
constexpr Named kPictures[] = {
    {"wall.jpg", PaintWall},   {"window.jpg", PaintWindow}, {"floor.jpg", PaintFloor},
    {"rug.jpg", PaintRug},     {"cloth.jpg", PaintCloth},   {"blanket.jpg", PaintBlanket},
    {"books.jpg", PaintBooks}, {"soot.jpg", PaintSoot},     {"dark.jpg", PaintDark},
    {"fire.bmp", PaintFire},   {"mat.jpg", PaintMat},
};

}  // namespace

void AddPictures(GameFiles& files) {
    for (const Named& picture : kPictures) {
        const std::string name = picture.name;
        const Painter painter = picture.paint();
        files.Add("texture\\room\\" + name, name.ends_with(".jpg")
                                                ? WriteJpg(painter.GetPicture())
                                                : WriteBmp(painter.GetColorKeyedPicture()));
    }
    files.Add("texture\\유저인터페이스\\map\\room.bmp", WriteBmp(PaintMinimap().GetColorKeyedPicture()));
}

}  // namespace room
