// The words in which `tables/skill_looks.h` tells what skills show: "an effect on the user, a sound, another
// effect on his target".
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
        kStart,      // value: what the effect is handed; 0: nothing
        kStartOnce,  // unless it runs
        kRestart,    // ends the running one
        kStop,
        kStartOwn,       // only when the player himself uses the skill
        kStartOnPlayer,  // on the player's own character, whoever uses it
        kBetween,        // flies from the user to the target
        kOnGround,       // where it is aimed; value: its life in units of 24 ms; 0: `GetGroundLifetime`
        kSound,          // value: its height over the listener
        kSoundThere,     // at the target
        kShakeCamera,
        kMotion,      // value: how long, in milliseconds; 0: until something else moves him
        kMotionPace,  // value: ticks
        kDash,        // his next walk is one
        kState,       // value: the `ActorState`
        kSmoke,
        kEmotion,  // value: its number
        kSendFalcon,
        kDo,         // what no other step can tell
        kIfStarted,  // the steps behind it need the effect before it
    };
    // Where the effect is sent. Some follow an actor, the others go to where it was.
    enum Aim : std::uint8_t { kNowhere, kToS, kToT, kToCell, kAfterS, kAfterT };
    enum Value : int { kAmount = -1, kLevel = -2 };  // those of the use; a level goes from 1 to 10
    enum Time : int { kToldTime = -1 };              // as the server has told it for the actor

    Act act = kNone;
    bool isOnTarget = false;
    Aim aim = kNowhere;
    bool loops = false;
    std::uint8_t action = 0, first = 0, last = 0, hold = 0;  // of a motion
    IdOf<EffectId> effect = kNoEffect;
    int value = 0;
    const char* wave = nullptr;
    void (*code)(const SkillUse&) = nullptr;
};

// What must be so for a row to count. Steps on somebody who is missing are left out anyway.
struct SkillNeeds {
    enum Who : std::uint8_t {
        kNobody,
        kSource,
        kTarget,
        kBoth,
        kOther,      // both, and they aren't the same
        kPerson,     // a source that is no monster
        kNoMonster,  // the same, but he may be out of sight
    };
    Who who = kNobody;
    int shown = kNoEffect;  // must run on the source
};

struct SkillLook {
    SkillRange skills;
    SkillMoment moment;
    SkillNeeds needs;  // of the rows for a skill and moment, the first one that fits counts
    SkillStep steps[7];
};

// In units of 24 ms, as long as it lasts.
int GetGroundLifetime(IdOf<EffectId> effectId);

// S: on the source, the user of the skill; T: on its target.
namespace skillsteps {

using enum SkillMoment;
using enum SkillStep::Aim;
using enum SkillStep::Value;
using enum SkillStep::Time;

inline constexpr SkillNeeds Always{}, Source{SkillNeeds::kSource}, Target{SkillNeeds::kTarget},
    Both{SkillNeeds::kBoth}, Other{SkillNeeds::kOther}, Person{SkillNeeds::kPerson},
    NoMonster{SkillNeeds::kNoMonster};
constexpr SkillNeeds IfShown(IdOf<EffectId> effect) { return {SkillNeeds::kSource, effect}; }

constexpr SkillStep OnS(SkillStep::Act act, IdOf<EffectId> effect = kNoEffect, int value = 0,
                        SkillStep::Aim aim = kNowhere) {
    return {.act = act, .aim = aim, .effect = effect, .value = value};
}
constexpr SkillStep OnT(SkillStep::Act act, IdOf<EffectId> effect = kNoEffect, int value = 0,
                        SkillStep::Aim aim = kNowhere) {
    return {.act = act, .isOnTarget = true, .aim = aim, .effect = effect, .value = value};
}

// --- Effects
constexpr SkillStep S(IdOf<EffectId> effect, SkillStep::Aim aim = kNowhere, int value = 0) {
    return OnS(SkillStep::kStart, effect, value, aim);
}
constexpr SkillStep T(IdOf<EffectId> effect, SkillStep::Aim aim = kNowhere, int value = 0) {
    return OnT(SkillStep::kStart, effect, value, aim);
}
constexpr SkillStep OnceS(IdOf<EffectId> effect) { return OnS(SkillStep::kStartOnce, effect); }
constexpr SkillStep OnceT(IdOf<EffectId> effect, int value = 0) {
    return OnT(SkillStep::kStartOnce, effect, value);
}
constexpr SkillStep RestartS(IdOf<EffectId> effect) { return OnS(SkillStep::kRestart, effect); }
constexpr SkillStep RestartT(IdOf<EffectId> effect) { return OnT(SkillStep::kRestart, effect); }
constexpr SkillStep StopS(IdOf<EffectId> effect) { return OnS(SkillStep::kStop, effect); }
constexpr SkillStep IfPlayerS(IdOf<EffectId> effect) { return OnS(SkillStep::kStartOwn, effect); }
constexpr SkillStep OnPlayer(IdOf<EffectId> effect, SkillStep::Aim aim) {
    return OnS(SkillStep::kStartOnPlayer, effect, 0, aim);
}
constexpr SkillStep FromSToT(IdOf<EffectId> effect, int value = 0) {
    return OnS(SkillStep::kBetween, effect, value);
}
constexpr SkillStep OnCell(IdOf<EffectId> effect, int life = 0) {
    return OnS(SkillStep::kOnGround, effect, life, kToCell);
}
constexpr SkillStep BelowS(IdOf<EffectId> effect, int life) {
    return OnS(SkillStep::kOnGround, effect, life, kToS);
}
constexpr SkillStep BelowT(IdOf<EffectId> effect, int life) {
    return OnS(SkillStep::kOnGround, effect, life, kToT);
}
constexpr SkillStep IfStarted() { return OnS(SkillStep::kIfStarted); }

// --- What is heard, and shakes
constexpr SkillStep SoundAbove(const char* wave, int height) {
    return {.act = SkillStep::kSound, .value = height, .wave = wave};
}
constexpr SkillStep Sound(const char* wave) { return SoundAbove(wave, 0); }
constexpr SkillStep SoundAtT(const char* wave) {
    return {.act = SkillStep::kSoundThere, .isOnTarget = true, .wave = wave};
}
constexpr SkillStep Shake() { return OnS(SkillStep::kShakeCamera); }

// --- How the user moves. He runs through some motions of an action, then holds one.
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
constexpr SkillStep Hold(int action, int motion) { return Motion(action, motion, motion, motion, 0); }
constexpr SkillStep Pace(int ticks) { return OnS(SkillStep::kMotionPace, kNoEffect, ticks); }
constexpr SkillStep Dash() { return OnS(SkillStep::kDash); }
constexpr SkillStep StateS(ActorState state) { return OnS(SkillStep::kState, kNoEffect, state); }

// --- Marks
constexpr SkillStep SmokeS() { return OnS(SkillStep::kSmoke); }
constexpr SkillStep SmokeT() { return OnT(SkillStep::kSmoke); }
constexpr SkillStep EmotionS(int number) { return OnS(SkillStep::kEmotion, kNoEffect, number); }
constexpr SkillStep SendFalcon() { return OnS(SkillStep::kSendFalcon, kNoEffect, 0, kToT); }

// --- A function of `special_steps.h`
constexpr SkillStep Do(void (*code)(const SkillUse&)) { return {.act = SkillStep::kDo, .code = code}; }

}  // namespace skillsteps
