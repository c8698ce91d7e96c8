// The kinds of small sprites that are attached to actors: how each of them moves, and where it is.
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
    kMarkPuff,  // Smoke and breaking ice.
    kMarkCurse,
    kMarkSleep,
    kMarkStun,
    kMarkSilence,
    kMarkUnseen,  // This mark and the next one are never visible.
    kMarkUnseenHigh,
    kMarkMissBalloon,
    kMarkDigit,  // Bounces.
    kMarkCriticalLabel,
    kMarkCriticalDigit,
    kMarkLuckyDodge,
    kMarkFalcon,
    kMarkComboDigit,  // The damage of a single hit.
    kMarkTotalDigit,  // The damage of all hits together.
    kMarkTotalLabel,
    kMarkHealDigit,  // Rises.
    kMarkGuard,
    kMarkAim,  // On the target of a companion.
    kMarkWolf,
    kMarkSmallWolf,
    kMarkQuest,
    kMarkShield,
    kMarkOverSprite,  // Above an actor that is drawn with the sprite of another job.
};

enum class MarkMotion : std::uint8_t {
    Still,
    Once,  // Ends after one pass.
    Loop,
    Quick,    // Once, but faster.
    Label,    // Rises and fades out.
    Bounces,  // Is thrown up, and falls behind the actor.
    Rises,    // Rises while its size changes.
    Guard,    // Flashes with a sound.
    Falcon,
    Mount,
};

enum class MarkPlace : std::uint8_t {
    Stays,
    Over,    // At a fixed height above the actor.
    Column,  // Follows the actor, but not its height.
    // On the actor's back: behind the actor if the actor faces the camera, and otherwise in front of it.
    Behind,
    OverSprite,  // At a fixed height above the sprite that replaces the actor's own.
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
    bool hasSounds = true;  // Whether the sounds of the animation are played.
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
