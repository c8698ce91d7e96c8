// Images for guilds: the emblems from which a guild master can choose, and the icon of the sample's guild
// skill.
#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"
#include "sample/writers/picture_writer.h"

namespace {

// Draws pictures of 24 by 24 pixels and adds them to the game files. Each emblem in the table gets
// a ground colour over the whole square, then its own drawing function paints on top, and the
// result is written as a BMP. The hall is drawn apart, on a rounded ground, and goes through
// AddItemIcon instead.
constexpr Color kGreen = 0xff4f9a54, kBlue = 0xff4a6fb8, kRed = 0xffc0483c, kGold = 0xffffd86b;
constexpr int kSize = 24;

void DrawApple(Painter& p) {
    p.Fill(Ellipse(9, 14, 5.5f, 6.5f), kRed);
    p.Fill(Ellipse(15, 14, 5.5f, 6.5f), kRed);
    p.Fill(Line({12, 9}, {13.5f, 4}, 1.6f), 0xff6b4a2c);
    p.Fill(Ellipse(16.5f, 5.5f, 3, 1.6f), kWhite);
}
void DrawSun(Painter& p) {
    // Each line runs through the centre to both sides, so four lines give eight rays. For {7, -7}
    // the line goes from (5, 19) to (19, 5).
    for (const Vec2 ray : {Vec2{0, 10}, Vec2{10, 0}, Vec2{7, 7}, Vec2{7, -7}})
        p.Fill(Line({12 - ray.x, 12 - ray.y}, {12 + ray.x, 12 + ray.y}, 2), kGold);
    p.Fill(Ellipse(12, 12, 6, 6), kGold);
}
void DrawTower(Painter& p) {
    p.Fill(Box(7, 7, 10, 14), kWhite);
    for (const float x : {6.0f, 10.5f, 15.0f}) p.Fill(Box(x, 4, 3, 4), kWhite);
    p.Fill(Box(10.5f, 15, 3, 6), kBlue);
}

void DrawHall(Painter& p) {
    p.Fill(Polygon({{12, 3}, {22, 11}, {2, 11}}), kWhite);
    for (const float x : {5.0f, 10.5f, 16.0f}) p.Fill(Box(x, 12, 3, 7), kWhite);
    p.Fill(Box(3, 19, 18, 2), kWhite);
}

}  // namespace

void AddGuildWindows(GameFiles& files) {
    struct Emblem {
        const char* name;
        Color ground;
        void (*draw)(Painter&);
    };
    constexpr Emblem kEmblems[] = {
        {"apple", kGreen, DrawApple}, {"sun", kBlue, DrawSun}, {"tower", kBlue, DrawTower}};
    for (const Emblem& emblem : kEmblems) {
        Painter painter(kSize, kSize);
        // The ground must come first, because it covers the whole square.
        painter.Fill(Box(0, 0, kSize, kSize), emblem.ground);
        emblem.draw(painter);
        files.AddUnpacked(std::string("emblem\\") + emblem.name + ".bmp", WriteBmp(painter.GetPicture()));
    }
    Painter hall(kSize, kSize);
    hall.Fill(Box(0, 0, kSize, kSize, 4), 0xff8fa9dc);
    DrawHall(hall);
    AddItemIcon(files, "LARGER_HALL", hall);
}
