// The sprites that `CreateSpriteEffect` hangs on actors, by their numbers.
#pragma once

#include <iterator>

#include "world/actors/tables/mark_kinds.h"

struct MarkSprite {
    const char* spr;  // without extension
    const char* act;  // null: of the same name
    MarkKind kind;
    int action;
};

// clang-format off
inline constexpr MarkSprite kMarkSprites[] = {
    {"이팩트\\mvp",              nullptr,                         kMarkMvp,            0},  //  0
    {"이팩트\\손수레",           nullptr,                         kMarkCart,           0},
    {"이팩트\\emotion",          nullptr,                         kMarkRedEmotion,     8},
    {"이팩트\\얼음땡",           nullptr,                         kMarkIce,            0},
    {"이팩트\\얼음땡",           nullptr,                         kMarkPuff,           1},
    {"이팩트\\smoke",            nullptr,                         kMarkPuff,           0},  //  5
    {"이팩트\\Status-curse",     nullptr,                         kMarkCurse,          0},
    {"이팩트\\Status-sleep",     nullptr,                         kMarkSleep,          0},
    {"이팩트\\Status-stun",      nullptr,                         kMarkStun,           0},
    {"이팩트\\emotion",          nullptr,                         kMarkSilence,       10},
    {"이팩트\\msg",              nullptr,                         kMarkUnseen,         1},  // 10
    {"이팩트\\msg",              nullptr,                         kMarkUnseenHigh,     2},
    {"이팩트\\msg",              nullptr,                         kMarkCriticalLabel,  2},
    {"이팩트\\msg",              nullptr,                         kMarkLuckyDodge,     3},
    {"이팩트\\매",               nullptr,                         kMarkFalcon,         0},
    {"이팩트\\msg",              nullptr,                         kMarkMessage,        0},  // 15
    {"이팩트\\손수레1",          nullptr,                         kMarkCart,           0},
    {"이팩트\\손수레2",          nullptr,                         kMarkCart,           0},
    {"이팩트\\손수레3",          nullptr,                         kMarkCart,           0},
    {"이팩트\\손수레4",          nullptr,                         kMarkCart,           0},
    {"이팩트\\msg",              nullptr,                         kMarkGuard,          1},  // 20
    {"이팩트\\슈노손수레",       nullptr,                         kMarkCart,           0},
    {"이팩트\\bluemsg",          "이팩트\\msg",                   kMarkTotalLabel,     2},
    {"이팩트\\매2",              nullptr,                         kMarkFalcon,         0},
    {"이팩트\\매",               "이팩트\\베이비매",              kMarkFalcon,         0},
    {"이팩트\\손수레",           "이팩트\\베이비손수레",          kMarkCart,           0},  // 25
    {"이팩트\\손수레1",          "이팩트\\베이비손수레1",         kMarkCart,           0},
    {"이팩트\\손수레2",          "이팩트\\베이비손수레2",         kMarkCart,           0},
    {"이팩트\\손수레3",          "이팩트\\베이비손수레3",         kMarkCart,           0},
    {"이팩트\\손수레4",          "이팩트\\베이비손수레4",         kMarkCart,           0},
    {"이팩트\\슈노손수레",       "이팩트\\베이비슈노손수레",      kMarkCart,           0},  // 30
    {"cursors",                  nullptr,                         kMarkAim,           10},
    {"몬스터\\demon_pungus",     nullptr,                         kMarkFalcon,         0},
    {"몬스터\\explosion",        nullptr,                         kMarkFalcon,         0},
    {"몬스터\\lude",             nullptr,                         kMarkFalcon,         0},
    {"몬스터\\워그",             nullptr,                         kMarkWolf,           0},  // 35
    {"이팩트\\emotion",          nullptr,                         kMarkQuest,         80},
    {"이팩트\\emotion",          nullptr,                         kMarkQuest,         81},
    {"이팩트\\emotion",          nullptr,                         kMarkQuest,         82},
    {"이팩트\\emotion",          nullptr,                         kMarkQuest,         83},
    {"이팩트\\emotion",          nullptr,                         kMarkQuest,         84},  // 40
    {"이팩트\\emotion",          nullptr,                         kMarkQuest,         85},
    {"몬스터\\워그",             "몬스터\\베이비워그",            kMarkSmallWolf,      0},
    {"이팩트\\shield",           nullptr,                         kMarkShield,         0},
    {"이팩트\\costumebody",      nullptr,                         kMarkOverSprite,     0},
};
// clang-format on

static_assert(std::size(kMarkSprites) == 45);
inline constexpr int kUnknownMarkSprite = 15;
