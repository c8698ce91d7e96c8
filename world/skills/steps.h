// The steps with which `tables/skill_looks.h` describes what skills show, such as "an effect on the user, a
// sound, another effect on the target".
#pragma once

#include <cstdint>

#include "core/id_of.h"
#include "session/skills/effect_ids.h"
#include "session/tables/skill_range.h"
#include "world/skills/show_skill.h"

enum ActorState : int;

struct SkillStep {
    enum Act : std::uint8_t {
        kNone,
        kStart,      // Passes `value` to the effect, unless it is 0.
        kStartOnce,  // Does nothing if the effect is already running.
        kRestart,    // Ends the running effect first.
        kStop,
        kStartOwn,  // Starts the effect only if the player's own character uses the skill.
        // Starts the effect on the player's own character, even if another actor uses the skill.
        kStartOnPlayer,
        kBetween,  // The effect flies from the user to the target.
        // The effect plays at the aimed position. `value` is its lifetime in units of 24 ms. With 0, it plays
        // to its end.
        kOnGround,
        kSound,          // `value` is the height above the listener.
        kSoundAtTarget,  // Plays the sound at the target.
        kShakeCamera,
        // `value` is the duration in milliseconds. With 0, the motion lasts until another one replaces it.
        kMotion,
        kMotionPace,  // `value` is the number of ticks for which each frame is shown.
        kDash,        // The user's next walk is a dash.
        kState,       // `value` is the `ActorState`.
        kSmoke,
        kEmotion,  // `value` is the number of the emotion.
        kSendFalcon,
        kDo,         // Calls `code`, for everything that no other step can do.
        kIfStarted,  // Skips the remaining steps if the effect before this one didn't start.
    };
    // Where an effect is aimed. `kToSource` and `kToTarget` are the positions at which the user and the
    // target are now. With `kFollowSource` and `kFollowTarget`, the effect follows them.
    enum Aim : std::uint8_t { kNowhere, kToSource, kToTarget, kToCell, kFollowSource, kFollowTarget };
    // Use these as the `value` of a step. `kAmount` stands for `SkillUse::amount`, the number that the server
    // has sent with the skill. `kLevel` stands for the same number as a skill level, limited to the range
    // from 1 to 10.
    enum Value : int { kAmount = -1, kLevel = -2 };
    // Use this as the `value` of a motion. It stands for the time that the actor's skills take, which the
    // server has sent.
    enum Time : int { kServerTime = -1 };

    Act act = kNone;
    bool isOnTarget = false;
    Aim aim = kNowhere;
    bool loops = false;
    // For a motion: the action of the sprite, its first and last frame to play, and the frame to hold
    // afterwards.
    std::uint8_t action = 0, first = 0, last = 0, hold = 0;
    IdOf<EffectId> effect = kNoEffect;
    int value = 0;
    const char* wave = nullptr;
    void (*code)(const SkillUse&) = nullptr;
};

// The condition for using a row. Steps on a missing actor are skipped anyway.
struct SkillNeeds {
    enum Who : std::uint8_t {
        kNobody,
        kSource,
        kTarget,
        kBoth,
        kOther,      // Both actors exist, and they are different.
        kPerson,     // The source exists and is no monster.
        kNoMonster,  // Like `kPerson`, but the source may be missing.
    };
    Who who = kNobody;
    int shown = kNoEffect;  // An effect that must be running on the source.
};

struct SkillLook {
    SkillRange skills;
    SkillMoment moment;
    // Of the rows for a skill and moment, only the first one whose condition is met is used.
    SkillNeeds needs;
    SkillStep steps[7];
};

// Returns how long the invisible object for an effect on the ground has to exist, in units of 24 ms.
int GetGroundLifetime(IdOf<EffectId> effectId);

// The source is the actor that uses the skill.
namespace skillsteps {

using enum SkillMoment;
using enum SkillStep::Aim;
using enum SkillStep::Value;
using enum SkillStep::Time;

inline constexpr SkillNeeds Always{}, Source{SkillNeeds::kSource}, Target{SkillNeeds::kTarget},
    Both{SkillNeeds::kBoth}, Other{SkillNeeds::kOther}, Person{SkillNeeds::kPerson},
    NoMonster{SkillNeeds::kNoMonster};
constexpr SkillNeeds IfSourceHas(IdOf<EffectId> effect) { return {SkillNeeds::kSource, effect}; }

constexpr SkillStep StepOnSource(SkillStep::Act act, IdOf<EffectId> effect = kNoEffect, int value = 0,
                                 SkillStep::Aim aim = kNowhere) {
    return {.act = act, .aim = aim, .effect = effect, .value = value};
}
constexpr SkillStep StepOnTarget(SkillStep::Act act, IdOf<EffectId> effect = kNoEffect, int value = 0,
                                 SkillStep::Aim aim = kNowhere) {
    return {.act = act, .isOnTarget = true, .aim = aim, .effect = effect, .value = value};
}

// --- Effects
constexpr SkillStep EffectOnSource(IdOf<EffectId> effect, SkillStep::Aim aim = kNowhere, int value = 0) {
    return StepOnSource(SkillStep::kStart, effect, value, aim);
}
constexpr SkillStep EffectOnTarget(IdOf<EffectId> effect, SkillStep::Aim aim = kNowhere, int value = 0) {
    return StepOnTarget(SkillStep::kStart, effect, value, aim);
}
constexpr SkillStep EnsureEffectOnSource(IdOf<EffectId> effect) {
    return StepOnSource(SkillStep::kStartOnce, effect);
}
constexpr SkillStep EnsureEffectOnTarget(IdOf<EffectId> effect, int value = 0) {
    return StepOnTarget(SkillStep::kStartOnce, effect, value);
}
constexpr SkillStep RestartEffectOnSource(IdOf<EffectId> effect) {
    return StepOnSource(SkillStep::kRestart, effect);
}
constexpr SkillStep RestartEffectOnTarget(IdOf<EffectId> effect) {
    return StepOnTarget(SkillStep::kRestart, effect);
}
constexpr SkillStep StopEffectOnSource(IdOf<EffectId> effect) {
    return StepOnSource(SkillStep::kStop, effect);
}
constexpr SkillStep EffectOnSourceIfPlayer(IdOf<EffectId> effect) {
    return StepOnSource(SkillStep::kStartOwn, effect);
}
constexpr SkillStep EffectOnPlayer(IdOf<EffectId> effect, SkillStep::Aim aim) {
    return StepOnSource(SkillStep::kStartOnPlayer, effect, 0, aim);
}
constexpr SkillStep EffectFromSourceToTarget(IdOf<EffectId> effect, int value = 0) {
    return StepOnSource(SkillStep::kBetween, effect, value);
}
constexpr SkillStep EffectOnCell(IdOf<EffectId> effect, int life = 0) {
    return StepOnSource(SkillStep::kOnGround, effect, life, kToCell);
}
constexpr SkillStep EffectBelowSource(IdOf<EffectId> effect, int life) {
    return StepOnSource(SkillStep::kOnGround, effect, life, kToSource);
}
constexpr SkillStep EffectBelowTarget(IdOf<EffectId> effect, int life) {
    return StepOnSource(SkillStep::kOnGround, effect, life, kToTarget);
}
constexpr SkillStep IfStarted() { return StepOnSource(SkillStep::kIfStarted); }

// --- Sounds, and shaking the camera
constexpr SkillStep SoundAbove(const char* wave, int height) {
    return {.act = SkillStep::kSound, .value = height, .wave = wave};
}
constexpr SkillStep Sound(const char* wave) { return SoundAbove(wave, 0); }
constexpr SkillStep SoundAtTarget(const char* wave) {
    return {.act = SkillStep::kSoundAtTarget, .isOnTarget = true, .wave = wave};
}
constexpr SkillStep ShakeCamera() { return StepOnSource(SkillStep::kShakeCamera); }

// --- Animations of the user. `Motion` plays some frames of an action of the sprite, then holds one.
constexpr SkillStep Motion(int action, int first, int last, int hold, int milliseconds, bool loops = false) {
    const auto byte = [](int value) { return static_cast<std::uint8_t>(value); };
    return {.act = SkillStep::kMotion,
            .loops = loops,
            .action = byte(action),
            .first = byte(first),
            .last = byte(last),
            .hold = byte(hold),
            .value = milliseconds};
}
constexpr SkillStep HoldMotion(int action, int motion) { return Motion(action, motion, motion, motion, 0); }
constexpr SkillStep MotionPace(int ticks) { return StepOnSource(SkillStep::kMotionPace, kNoEffect, ticks); }
constexpr SkillStep Dash() { return StepOnSource(SkillStep::kDash); }
constexpr SkillStep SetSourceState(ActorState state) {
    return StepOnSource(SkillStep::kState, kNoEffect, state);
}

// --- Marks
constexpr SkillStep SmokeAtSource() { return StepOnSource(SkillStep::kSmoke); }
constexpr SkillStep SmokeAtTarget() { return StepOnTarget(SkillStep::kSmoke); }
constexpr SkillStep EmotionOfSource(int number) {
    return StepOnSource(SkillStep::kEmotion, kNoEffect, number);
}
constexpr SkillStep SendFalcon() { return StepOnSource(SkillStep::kSendFalcon, kNoEffect, 0, kToTarget); }

// --- Functions of `special_steps.h`
constexpr SkillStep Do(void (*code)(const SkillUse&)) { return {.act = SkillStep::kDo, .code = code}; }

}  // namespace skillsteps
