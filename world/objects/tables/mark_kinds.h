// How each kind of mark moves and where it hangs. See `MarkKind`.
#pragma once

#include <cstdint>

enum class MarkMotion : std::uint8_t {
    Still,
    Once,  // then it ends
    Loop,
    Quick,    // once, faster
    Label,    // rises, fades
    Bounces,  // a digit that falls beside its master
    Rises,    // a digit that grows
    Guard,    // flashes with a sound
    Falcon,
    Mount,
};

enum class MarkPlace : std::uint8_t {
    Stays,
    Over,        // so many units over its master
    Column,      // follows its master, but not in height
    Behind,      // looks where its master looks, and stands behind or before him
    OverSprite,  // so many units over the sprite that replaces its master's
    Cart,
    Falcon,
    Mount,
};

struct MarkRow {
    int kind;
    MarkMotion motion;
    MarkPlace place;
    float height = 0;
    float x = 0;
    bool outlivesMaster = false;
    bool hasSounds = true;  // of its motions
};

// clang-format off

// Others keep still where they are.
inline constexpr MarkRow kMarkRows[] = {
    {  0, MarkMotion::Once,    MarkPlace::Stays},
    {  1, MarkMotion::Once,    MarkPlace::Over,       20},
    {  2, MarkMotion::Once,    MarkPlace::Over,       20},
    {  3, MarkMotion::Still,   MarkPlace::Cart},
    {  4, MarkMotion::Loop,    MarkPlace::Over,       15},
    {  5, MarkMotion::Loop,    MarkPlace::Over,       0},
    {  6, MarkMotion::Quick,   MarkPlace::Stays,      0,  0,  true},
    {  7, MarkMotion::Loop,    MarkPlace::Behind,     15},
    {  8, MarkMotion::Loop,    MarkPlace::Over,       20},
    {  9, MarkMotion::Loop,    MarkPlace::Over,       20},
    { 10, MarkMotion::Loop,    MarkPlace::Over,       20},
    { 11, MarkMotion::Still,   MarkPlace::Over,       15},
    { 12, MarkMotion::Still,   MarkPlace::Over,       20},
    { 13, MarkMotion::Label,   MarkPlace::Column,     0,  0,  true,  false},
    { 14, MarkMotion::Bounces, MarkPlace::Column,     0,  0,  true,  false},
    { 15, MarkMotion::Bounces, MarkPlace::Column,     0,  0,  true,  false},
    { 16, MarkMotion::Bounces, MarkPlace::Column,     0,  0,  true,  false},
    { 17, MarkMotion::Once,    MarkPlace::Column,     0,  0,  true,  false},
    { 18, MarkMotion::Falcon,  MarkPlace::Falcon,     0,  0,  false, false},
    { 21, MarkMotion::Bounces, MarkPlace::Column,     0,  0,  true,  false},
    { 22, MarkMotion::Rises,   MarkPlace::Column,     0,  0,  true,  false},
    { 24, MarkMotion::Guard,   MarkPlace::Column},
    { 25, MarkMotion::Rises,   MarkPlace::Column,     0,  0,  true,  false},
    { 26, MarkMotion::Loop,    MarkPlace::Over,       20},
    { 27, MarkMotion::Mount,   MarkPlace::Mount},
    { 28, MarkMotion::Loop,    MarkPlace::Over,       20, -3},
    { 29, MarkMotion::Loop,    MarkPlace::Over,       20, -3},
    { 30, MarkMotion::Loop,    MarkPlace::Over,       20, -3},
    { 31, MarkMotion::Mount,   MarkPlace::Mount},
    { 32, MarkMotion::Loop,    MarkPlace::Over,       25},
    { 33, MarkMotion::Loop,    MarkPlace::OverSprite, 10},
    {114, MarkMotion::Rises,   MarkPlace::Column,     0,  0,  false, false},
};
// clang-format on

inline constexpr MarkRow kPlainMark{-1, MarkMotion::Still, MarkPlace::Stays};
