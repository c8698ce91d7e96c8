// The icons of skills: a symbol on a tile, whose colour shows the kind of the skill. Also the icons of the
// player's statuses at the edge of the screen.
#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

// The colours of the tiles. DrawTile darkens them for the border and lightens them for the top, so
// a new one should leave room in both directions.
constexpr Color kLearned = 0xff8fa9dc, kFight = 0xffe58f6d, kHelp = 0xff8cc98a, kWait = 0xff9aa3b5;

// The corners alternate between four tips at `size` and four inner corners at 0.26 of it, in order
// around the middle. For a size of 8 the inner corners are 2.08 away on both axes, which makes the
// rays slender.
void DrawStar(Painter& painter, float x, float y, float size, Color color) {
    const float thin = size * 0.26f;
    painter.Fill(Polygon({{x, y - size},
                          {x + thin, y - thin},
                          {x + size, y},
                          {x + thin, y + thin},
                          {x, y + size},
                          {x - thin, y + thin},
                          {x - size, y},
                          {x - thin, y - thin}}),
                 color);
}

void DrawBook(Painter& painter) {
    painter.Fill(Box(4, 6, 8, 12, 1.5f), kWhite);
    painter.Fill(Box(12, 6, 8, 12, 1.5f), 0xffeef3ff);
    for (const float y : {9.0f, 12.0f, 15.0f}) {
        painter.Fill(Box(6, y, 4, 1), style::kCaption);
        painter.Fill(Box(14, y, 4, 1), style::kCaption);
    }
}

void DrawTraining(Painter& painter) {
    Icon(painter, {3, 3}, 18).DrawSword();
    painter.Fill(Line({5, 8}, {5, 4}, 1.6f), kWhite);
    painter.Fill(Polygon({{5, 2}, {8, 6}, {2, 6}}), kWhite);
}

// The star comes first, so that the sword lies on top of the flash.
void DrawBlow(Painter& painter) {
    DrawStar(painter, 9, 15, 8, 0xfffff0a0);
    Icon(painter, {4, 1}, 19).DrawSword();
}

// A heart made of two circles and a triangle. The circles reach 13 and 11 on the inner side, so
// they overlap by 2 and leave no gap in the middle. All three have the same opaque white, which
// hides the seams.
void DrawCheer(Painter& painter) {
    painter.Fill(Ellipse(8.6f, 9, 4.4f, 4.4f), kWhite);
    painter.Fill(Ellipse(15.4f, 9, 4.4f, 4.4f), kWhite);
    painter.Fill(Polygon({{4.8f, 11}, {19.2f, 11}, {12, 20}}), kWhite);
}

void DrawShot(Painter& painter) {
    painter.Fill(Ring(Ellipse(12, 12, 8, 8), 1.6f), 0xfffff0a0);
    Icon(painter, {4, 4}, 16).DrawArrow();
}

void DrawMending(Painter& painter) {
    painter.Fill(Box(9.5f, 5, 5, 14, 1.5f), kWhite);
    painter.Fill(Box(5, 9.5f, 14, 5, 1.5f), kWhite);
    DrawStar(painter, 18, 6, 3.4f, 0xfffff0a0);
}

void DrawSpark(Painter& painter) {
    painter.Fill(Polygon({{14, 2}, {6, 13}, {11, 13}, {8, 22}, {18, 9}, {12, 9}}), 0xfffff0a0);
}

void DrawFallingStars(Painter& painter) {
    // Each trail is painted before its own star, so the star covers the trail's lower end. The
    // trail comes from 4 to the left and 8 above: for the star at (7, 15) it begins at (3, 7).
    for (const Vec2& star : {Vec2{7, 15}, Vec2{15, 9}, Vec2{17, 18}}) {
        painter.Fill(Line({star.x, star.y}, {star.x - 4, star.y - 8}, 1.4f), 0x90ffffff);
        DrawStar(painter, star.x, star.y, 4.5f, 0xfffff0a0);
    }
}

void DrawGoodWishes(Painter& painter) {
    painter.Fill(Ellipse(12, 6, 6, 2.2f), 0xfffff0a0);
    painter.Fill(Polygon({{12, 9}, {19, 21}, {5, 21}}), kWhite);
}

void DrawDrop(Painter& painter) {
    painter.Fill(Polygon({{12, 3}, {17, 13}, {7, 13}}), 0xffb070e0);
    painter.Fill(Ellipse(12, 15, 5.4f, 5.4f), 0xffb070e0);
    painter.Fill(Ellipse(10, 14, 1.4f, 2), 0xffe8c8ff);
}

void DrawWing(Painter& painter) {
    // The feathers get shorter downwards: their tips are at 18.2, 16.7 and 15.2, because y * 0.3
    // is taken off.
    for (const float y : {6.0f, 11.0f, 16.0f})
        painter.Fill(Polygon({{4, y}, {20 - y * 0.3f, y - 3}, {17 - y * 0.3f, y + 3}}), kWhite);
}

void DrawWeight(Painter& painter) {
    // The ring reaches down to 11 and the body begins at 10, so the handle and the weight join.
    painter.Fill(Ring(Ellipse(12, 7, 4, 4), 1.8f), kWhite);
    painter.Fill(Polygon({{7, 10}, {17, 10}, {20, 21}, {4, 21}}), kWhite);
}

void DrawUnknown(Painter& painter) { painter.DrawText(12, 7, "?", 14, kWhite, Align::Center, true); }

// Draws the hourglass that covers the icon of a skill on cooldown.
void DrawHourglass(Painter& painter) {
    // The two halves meet in the point (12, 12). The wooden caps come last and cover the outer
    // edges of the glass.
    painter.Fill(Polygon({{6, 4}, {18, 4}, {12, 12}}), 0xfffff3c8);
    painter.Fill(Polygon({{6, 20}, {18, 20}, {12, 12}}), 0xffffd27a);
    for (const float y : {3.0f, 19.0f}) painter.Fill(Box(5, y, 14, 2, 1), 0xff6b4a2c);
}

void DrawTile(Painter& painter, Color tile) {
    // The dark square fills the whole icon, and the lighter one on top leaves 1 pixel of it as a
    // border. The gradient runs from 1 to 23, the height of the inner square, and ends in the
    // plain tile colour.
    painter.Fill(Box(0, 0, 24, 24, 4), Mix(tile, 0xff000000, 0.45f));
    painter.Fill(Box(1, 1, 22, 22, 3), VerticalGradient(1, Mix(tile, kWhite, 0.35f), 23, tile));
}

void AddStatusIcons(GameFiles& files) {
    struct Status {
        const char* file;
        Color tile;
        void (*draw)(Painter&);
    };
    // Both weight icons use the same symbol, so only the tile tells them apart: grey for the first
    // and the red of kFight for the second.
    constexpr Status kStatuses[] = {
        {"블레싱.tga", kHelp, DrawGoodWishes},  {"민첩성증가.tga", kHelp, DrawWing},
        {"poisoned.tga", kFight, DrawDrop},     {"무게50이상.tga", kWait, DrawWeight},
        {"무게90이상.tga", kFight, DrawWeight},
    };
    for (const Status& status : kStatuses) {
        Painter painter(24, 24);
        DrawTile(painter, status.tile);
        status.draw(painter);
        files.Add(std::string("texture\\effect\\") + status.file, WriteTga(painter.GetPicture()));
    }
}

}  // namespace

void AddSkillIcons(GameFiles& files) {
    AddStatusIcons(files);
    struct Skill {
        // The name of the icon's files. For a skill, this is its name in `SkillInfoList.lua`.
        const char* name;
        Color tile;  // The colour of the square behind the symbol. 0: there is none.
        void (*draw)(Painter&);
    };
    // The symbols have fixed coordinates for a picture of 24 by 24, so a new one must fit that
    // size. The hourglass has no tile, because a tile would hide the icon that it covers.
    constexpr Skill kSkills[] = {
        {"BASICS", kLearned, DrawBook},
        {"SWORD_TRAINING", kLearned, DrawTraining},
        {"CHEER", kHelp, DrawCheer},
        {"AIMED_SHOT", kFight, DrawShot},
        {"STRONG_BLOW", kFight, DrawBlow},
        {"MENDING", kHelp, DrawMending},
        {"SPARK", kFight, DrawSpark},
        {"FALLING_STARS", kFight, DrawFallingStars},
        {"GOOD_WISHES", kHelp, DrawGoodWishes},
        {"am_berserkpitcher", kWait, DrawUnknown},
        {"고양이발머리핀", 0, DrawHourglass},
    };
    for (const Skill& skill : kSkills) {
        Painter painter(24, 24);
        // The tile must come before the symbol, since it fills the picture almost to the corners.
        if (skill.tile != 0) DrawTile(painter, skill.tile);
        skill.draw(painter);
        AddItemIcon(files, skill.name, painter);
    }
}
