// The kinds of marks that hang on actors: how each moves and where it is.
#pragma once

#include <cstdint>
#include <iterator>

enum MarkKind : int {
    kMarkMessage,
    kMarkEmotion,
    kMarkMvp,
    kMarkCart,
    kMarkRedEmotion,
    kMarkIce,
    kMarkPuff,  // smoke, breaking ice
    kMarkCurse,
    kMarkSleep,
    kMarkStun,
    kMarkSilence,
    kMarkUnseen,  // these two are there, but not drawn
    kMarkUnseenHigh,
    kMarkMissBalloon,
    kMarkDigit,  // bounces
    kMarkCriticalLabel,
    kMarkCriticalDigit,
    kMarkLuckyDodge,
    kMarkFalcon,
    kMarkComboDigit,  // of the single blow
    kMarkTotalDigit,  // of all blows together
    kMarkTotalLabel,
    kMarkHealDigit,  // rises
    kMarkGuard,
    kMarkAim,  // at which a companion is sent
    kMarkWolf,
    kMarkSmallWolf,
    kMarkQuest,
    kMarkShield,
    kMarkOverSprite,  // of one that wears the sprite of another job
};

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
    MarkKind kind;
    MarkMotion motion;
    MarkPlace place;
    float height = 0;
    float x = 0;
    bool outlivesMaster = false;
    bool hasSounds = true;  // of its motions
};

// clang-format off

inline constexpr MarkRow kMarkRows[] = {
    {kMarkMessage,       MarkMotion::Once,    MarkPlace::Stays},
    {kMarkEmotion,       MarkMotion::Once,    MarkPlace::Over,       20},
    {kMarkMvp,           MarkMotion::Once,    MarkPlace::Over,       20},
    {kMarkCart,          MarkMotion::Still,   MarkPlace::Cart},
    {kMarkRedEmotion,    MarkMotion::Loop,    MarkPlace::Over,       15},
    {kMarkIce,           MarkMotion::Loop,    MarkPlace::Over,       0},
    {kMarkPuff,          MarkMotion::Quick,   MarkPlace::Stays,      0,  0,  true},
    {kMarkCurse,         MarkMotion::Loop,    MarkPlace::Behind,     15},
    {kMarkSleep,         MarkMotion::Loop,    MarkPlace::Over,       20},
    {kMarkStun,          MarkMotion::Loop,    MarkPlace::Over,       20},
    {kMarkSilence,       MarkMotion::Loop,    MarkPlace::Over,       20},
    {kMarkUnseen,        MarkMotion::Still,   MarkPlace::Over,       15},
    {kMarkUnseenHigh,    MarkMotion::Still,   MarkPlace::Over,       20},
    {kMarkMissBalloon,   MarkMotion::Label,   MarkPlace::Column,     0,  0,  true,  false},
    {kMarkDigit,         MarkMotion::Bounces, MarkPlace::Column,     0,  0,  true,  false},
    {kMarkCriticalLabel, MarkMotion::Bounces, MarkPlace::Column,     0,  0,  true,  false},
    {kMarkCriticalDigit, MarkMotion::Bounces, MarkPlace::Column,     0,  0,  true,  false},
    {kMarkLuckyDodge,    MarkMotion::Once,    MarkPlace::Column,     0,  0,  true,  false},
    {kMarkFalcon,        MarkMotion::Falcon,  MarkPlace::Falcon,     0,  0,  false, false},
    {kMarkComboDigit,    MarkMotion::Bounces, MarkPlace::Column,     0,  0,  true,  false},
    {kMarkTotalDigit,    MarkMotion::Rises,   MarkPlace::Column,     0,  0,  true,  false},
    {kMarkGuard,         MarkMotion::Guard,   MarkPlace::Column},
    {kMarkTotalLabel,    MarkMotion::Rises,   MarkPlace::Column,     0,  0,  true,  false},
    {kMarkAim,           MarkMotion::Loop,    MarkPlace::Over,       20},
    {kMarkWolf,          MarkMotion::Mount,   MarkPlace::Mount},
    {kMarkQuest,         MarkMotion::Loop,    MarkPlace::Over,       20, -3},
    {kMarkSmallWolf,     MarkMotion::Mount,   MarkPlace::Mount},
    {kMarkShield,        MarkMotion::Loop,    MarkPlace::Over,       25},
    {kMarkOverSprite,    MarkMotion::Loop,    MarkPlace::OverSprite, 10},
    {kMarkHealDigit,     MarkMotion::Rises,   MarkPlace::Column,     0,  0,  false, false},
};
// clang-format on

static_assert(std::size(kMarkRows) == kMarkOverSprite + 1);
