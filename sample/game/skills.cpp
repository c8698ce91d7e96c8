// The pictures of skills: a sign on a tile whose colour tells what kind of skill it is.
#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

constexpr Color kLearned = 0xff8fa9dc, kFight = 0xffe58f6d, kHelp = 0xff8cc98a, kWait = 0xff9aa3b5;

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
    painter.Fill(Box(4, 6, 8, 12, 1.5f), 0xffffffff);
    painter.Fill(Box(12, 6, 8, 12, 1.5f), 0xffeef3ff);
    for (const float y : {9.0f, 12.0f, 15.0f}) {
        painter.Fill(Box(6, y, 4, 1), style::kCaption);
        painter.Fill(Box(14, y, 4, 1), style::kCaption);
    }
}

void DrawTraining(Painter& painter) {
    Icon(painter, {3, 3}, 18).Sword();
    painter.Fill(Line({5, 8}, {5, 4}, 1.6f), 0xffffffff);
    painter.Fill(Polygon({{5, 2}, {8, 6}, {2, 6}}), 0xffffffff);
}

void DrawBlow(Painter& painter) {
    DrawStar(painter, 9, 15, 8, 0xfffff0a0);
    Icon(painter, {4, 1}, 19).Sword();
}

void DrawMending(Painter& painter) {
    painter.Fill(Box(9.5f, 5, 5, 14, 1.5f), 0xffffffff);
    painter.Fill(Box(5, 9.5f, 14, 5, 1.5f), 0xffffffff);
    DrawStar(painter, 18, 6, 3.4f, 0xfffff0a0);
}

void DrawUnknown(Painter& painter) { painter.Text(12, 7, "?", 14, 0xffffffff, Align::Center, true); }

// Over a skill that can't be used yet.
void DrawHourglass(Painter& painter) {
    painter.Fill(Polygon({{6, 4}, {18, 4}, {12, 12}}), 0xfffff3c8);
    painter.Fill(Polygon({{6, 20}, {18, 20}, {12, 12}}), 0xffffd27a);
    for (const float y : {3.0f, 19.0f}) painter.Fill(Box(5, y, 14, 2, 1), 0xff6b4a2c);
}

}  // namespace

void AddSkillIcons(GameFiles& files) {
    struct Skill {
        const char* name;  // as the skill scripts tell it
        Color tile;        // 0: none
        void (*draw)(Painter&);
    };
    constexpr Skill kSkills[] = {
        {"BASICS", kLearned, DrawBook},
        {"SWORD_TRAINING", kLearned, DrawTraining},
        {"STRONG_BLOW", kFight, DrawBlow},
        {"MENDING", kHelp, DrawMending},
        {"am_berserkpitcher", kWait, DrawUnknown},
        {"고양이발머리핀", 0, DrawHourglass},
    };
    for (const Skill& skill : kSkills) {
        Painter painter(24, 24);
        if (skill.tile != 0) {
            painter.Fill(Box(0, 0, 24, 24, 4), Mix(skill.tile, 0xff000000, 0.45f));
            painter.Fill(Box(1, 1, 22, 22, 3), Shade(1, Mix(skill.tile, 0xffffffff, 0.35f), 23, skill.tile));
        }
        skill.draw(painter);
        AddItemIcon(files, skill.name, painter);
    }
}
