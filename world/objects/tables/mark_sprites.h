// The sprites that `CreateSpriteEffect` hangs on actors, by their numbers.
#pragma once

#include <iterator>

// Turns the number of a sprite into the files, the behaviour and the action of a mark. The number
// is the position of a row in `kMarkSprites`, so a row inserted in the middle would shift the
// later ones and break the numbers in `kMarkMessages` and `kPassingMarks`. The assertion below the
// table notices a changed count, but not a changed order.
struct MarkSprite {
    const char* spr;  // without extension
    // Lets the images of one file move by the actions of another. Row 22 has the images of
    // `bluemsg` and the actions of `msg`, and rows 24 to 30 reuse images of earlier rows with
    // other actions.
    const char* act;  // null: of the same name
    // Matches the `kind` column of `kMarkRows`, not a position there, because that table has gaps,
    // such as 19 and 20.
    int kind;         // `MarkKind`
    // Rows can share a file and differ only here and in the kind. Rows 3 and 4 do so: action 0
    // with kind 5 loops, and action 1 with kind 6 plays once.
    int action;
};

// clang-format off
inline constexpr MarkSprite kMarkSprites[] = {
    {"이팩트\\mvp",             nullptr,                         2,  0},  //  0
    {"이팩트\\손수레",          nullptr,                         3,  0},
    {"이팩트\\emotion",         nullptr,                         4,  8},
    {"이팩트\\얼음땡",          nullptr,                         5,  0},
    {"이팩트\\얼음땡",          nullptr,                         6,  1},
    {"이팩트\\smoke",           nullptr,                         6,  0},  //  5
    {"이팩트\\Status-curse",    nullptr,                         7,  0},
    {"이팩트\\Status-sleep",    nullptr,                         8,  0},
    {"이팩트\\Status-stun",     nullptr,                         9,  0},
    {"이팩트\\emotion",         nullptr,                        10, 10},
    {"이팩트\\msg",             nullptr,                        11,  1},  // 10
    {"이팩트\\msg",             nullptr,                        12,  2},
    {"이팩트\\msg",             nullptr,                        15,  2},
    {"이팩트\\msg",             nullptr,                        17,  3},
    {"이팩트\\매",              nullptr,                        18,  0},
    {"이팩트\\msg",             nullptr,                         0,  0},  // 15
    {"이팩트\\손수레1",         nullptr,                         3,  0},
    {"이팩트\\손수레2",         nullptr,                         3,  0},
    {"이팩트\\손수레3",         nullptr,                         3,  0},
    {"이팩트\\손수레4",         nullptr,                         3,  0},
    {"이팩트\\msg",             nullptr,                        24,  1},  // 20
    {"이팩트\\슈노손수레",      nullptr,                         3,  0},
    {"이팩트\\bluemsg",         "이팩트\\msg",                  25,  2},
    {"이팩트\\매2",             nullptr,                        18,  0},
    {"이팩트\\매",              "이팩트\\베이비매",             18,  0},
    {"이팩트\\손수레",          "이팩트\\베이비손수레",          3,  0},  // 25
    {"이팩트\\손수레1",         "이팩트\\베이비손수레1",         3,  0},
    {"이팩트\\손수레2",         "이팩트\\베이비손수레2",         3,  0},
    {"이팩트\\손수레3",         "이팩트\\베이비손수레3",         3,  0},
    {"이팩트\\손수레4",         "이팩트\\베이비손수레4",         3,  0},
    {"이팩트\\슈노손수레",      "이팩트\\베이비슈노손수레",      3,  0},  // 30
    {"cursors",                 nullptr,                        26, 10},
    {"몬스터\\demon_pungus",    nullptr,                        18,  0},
    {"몬스터\\explosion",       nullptr,                        18,  0},
    {"몬스터\\lude",            nullptr,                        18,  0},
    {"몬스터\\워그",            nullptr,                        27,  0},  // 35
    {"이팩트\\emotion",         nullptr,                        28, 80},
    {"이팩트\\emotion",         nullptr,                        28, 81},
    {"이팩트\\emotion",         nullptr,                        29, 82},
    {"이팩트\\emotion",         nullptr,                        29, 83},
    {"이팩트\\emotion",         nullptr,                        30, 84},  // 40
    {"이팩트\\emotion",         nullptr,                        30, 85},
    {"몬스터\\워그",            "몬스터\\베이비워그",           31,  0},
    {"이팩트\\shield",          nullptr,                        32,  0},
    {"이팩트\\costumebody",     nullptr,                        33,  0},
};
// clang-format on

static_assert(std::size(kMarkSprites) == 45);
// A position in `kMarkSprites`, which must move along if rows before it are added or removed. Row
// 15 has kind 0, a mark that plays once and stays where it is.
inline constexpr int kUnknownMarkSprite = 15;
