// The sprites that `CreateSpriteEffect` attaches to actors, by their numbers.
#pragma once

#include "core/table_checks.h"
#include "world/actors/tables/mark_kinds.h"

// Ties each sprite number to the files that are loaded, the action that is played and the kind of
// mark that results. The number picks a row here, and the row's `kind` then leads to a row of
// `kMarkRows`, which decides how the mark moves and where it is. Number 7, for example, gives
// action 0 of the sleep sprite as `kMarkSleep`, which loops at height 20 above the actor. Several
// rows may share a file or a kind, so only the number identifies a row.
struct MarkSprite {
    // Equal to the row's position in the table, which the assertion below the table checks at
    // compile time. A new row therefore goes at the end with the next number, because inserting
    // one earlier would shift all later rows.
    int number;
    const char* spr;  // Without extension.
    // A separate name lets two rows share images but animate them differently: rows 1 and 25 have
    // the same `spr`, but row 25 has its own `act`.
    const char* act;  // Null if the name is the same as in `spr`.
    // Not an index into `kMarkRows`, whose rows are in a different order from the enum:
    // `kMarkGuard` comes before `kMarkTotalLabel` there. The row has to be found by its `kind`.
    MarkKind kind;
    // Selects one animation of a file that holds several. Rows 3 and 4 use the same file, but
    // action 0 loops as `kMarkIce`, while action 1 plays once, and faster, as `kMarkPuff`.
    int action;
};

// clang-format off
inline constexpr MarkSprite kMarkSprites[] = {
    { 0, "이팩트\\mvp",              nullptr,                         kMarkMvp,            0},
    { 1, "이팩트\\손수레",           nullptr,                         kMarkCart,           0},
    { 2, "이팩트\\emotion",          nullptr,                         kMarkRedEmotion,     8},
    { 3, "이팩트\\얼음땡",           nullptr,                         kMarkIce,            0},
    { 4, "이팩트\\얼음땡",           nullptr,                         kMarkPuff,           1},
    { 5, "이팩트\\smoke",            nullptr,                         kMarkPuff,           0},
    { 6, "이팩트\\Status-curse",     nullptr,                         kMarkCurse,          0},
    { 7, "이팩트\\Status-sleep",     nullptr,                         kMarkSleep,          0},
    { 8, "이팩트\\Status-stun",      nullptr,                         kMarkStun,           0},
    { 9, "이팩트\\emotion",          nullptr,                         kMarkSilence,       10},
    {10, "이팩트\\msg",              nullptr,                         kMarkUnseen,         1},
    {11, "이팩트\\msg",              nullptr,                         kMarkUnseenHigh,     2},
    {12, "이팩트\\msg",              nullptr,                         kMarkCriticalLabel,  2},
    {13, "이팩트\\msg",              nullptr,                         kMarkLuckyDodge,     3},
    {14, "이팩트\\매",               nullptr,                         kMarkFalcon,         0},
    {15, "이팩트\\msg",              nullptr,                         kMarkMessage,        0},
    {16, "이팩트\\손수레1",          nullptr,                         kMarkCart,           0},
    {17, "이팩트\\손수레2",          nullptr,                         kMarkCart,           0},
    {18, "이팩트\\손수레3",          nullptr,                         kMarkCart,           0},
    {19, "이팩트\\손수레4",          nullptr,                         kMarkCart,           0},
    {20, "이팩트\\msg",              nullptr,                         kMarkGuard,          1},
    {21, "이팩트\\슈노손수레",       nullptr,                         kMarkCart,           0},
    {22, "이팩트\\bluemsg",          "이팩트\\msg",                   kMarkTotalLabel,     2},
    {23, "이팩트\\매2",              nullptr,                         kMarkFalcon,         0},
    {24, "이팩트\\매",               "이팩트\\베이비매",              kMarkFalcon,         0},
    {25, "이팩트\\손수레",           "이팩트\\베이비손수레",          kMarkCart,           0},
    {26, "이팩트\\손수레1",          "이팩트\\베이비손수레1",         kMarkCart,           0},
    {27, "이팩트\\손수레2",          "이팩트\\베이비손수레2",         kMarkCart,           0},
    {28, "이팩트\\손수레3",          "이팩트\\베이비손수레3",         kMarkCart,           0},
    {29, "이팩트\\손수레4",          "이팩트\\베이비손수레4",         kMarkCart,           0},
    {30, "이팩트\\슈노손수레",       "이팩트\\베이비슈노손수레",      kMarkCart,           0},
    {31, "cursors",                  nullptr,                         kMarkAim,           10},
    {32, "몬스터\\demon_pungus",     nullptr,                         kMarkFalcon,         0},
    {33, "몬스터\\explosion",        nullptr,                         kMarkFalcon,         0},
    {34, "몬스터\\lude",             nullptr,                         kMarkFalcon,         0},
    {35, "몬스터\\워그",             nullptr,                         kMarkWolf,           0},
    {36, "이팩트\\emotion",          nullptr,                         kMarkQuest,         80},
    {37, "이팩트\\emotion",          nullptr,                         kMarkQuest,         81},
    {38, "이팩트\\emotion",          nullptr,                         kMarkQuest,         82},
    {39, "이팩트\\emotion",          nullptr,                         kMarkQuest,         83},
    {40, "이팩트\\emotion",          nullptr,                         kMarkQuest,         84},
    {41, "이팩트\\emotion",          nullptr,                         kMarkQuest,         85},
    {42, "몬스터\\워그",             "몬스터\\베이비워그",            kMarkSmallWolf,      0},
    {43, "이팩트\\shield",           nullptr,                         kMarkShield,         0},
    {44, "이팩트\\costumebody",      nullptr,                         kMarkOverSprite,     0},
};
// clang-format on

static_assert(IsIndexedBy(kMarkSprites, &MarkSprite::number));
// Has to stay the number of an existing row. Row 15 is action 0 of the message sprite, and its
// kind `kMarkMessage` plays once and stays in its place.
inline constexpr int kUnknownMarkSprite = 15;
