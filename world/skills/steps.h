// What a skill shows, as rows of steps: "an effect on the user, a sound, another one on its target". The
// tables of used, cast and ground skills are written in these words.
#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "core/vector.h"

class CGameActor;
enum ActorState : int;

struct SkillStep {
    enum Act : std::uint8_t {
        kNone,
        kStart,
        kStartOnce,  // unless it runs
        kRestart,    // ends the running one
        kStop,
        kStartOwn,    // only when the player himself uses the skill
        kBetween,     // flies from the user to the target; value: its level
        kOnCell,      // on the aimed cell; value: its life in units of 24 ms
        kSound,       // value: its height over the listener
        kSoundThere,  // at the target
        kShakeCamera,
        kMotion,      // effect: how long, in milliseconds
        kMotionPace,  // value: ticks
        kState,       // value: the `ActorState`
        kSmoke,
        kEmotion,    // value: its number
        kIfStarted,  // the steps behind it need the effect before it
    };
    // Where the effect is sent. Some follow an actor, the others go to where it was.
    enum Aim : std::uint8_t { kNowhere, kToS, kToT, kToCell, kAfterS, kAfterT };

    Act act = kNone;
    bool isOnTarget = false;
    Aim aim = kNowhere;
    bool loops = false;
    std::uint8_t action = 0, first = 0, last = 0, hold = 0;  // of a motion
    int effect = 0;
    int value = 0;
    const char* wave = nullptr;
};

// Who must be there for a row to count. Steps on somebody who is missing are left out anyway.
enum class SkillNeeds : std::uint8_t { Nobody, Source, Target, Both };

struct SkillScenario {
    CGameActor* source = nullptr;  // both may be missing
    CGameActor* target = nullptr;
    Vec3 cell;  // the middle of the aimed one, on the ground

    bool Has(SkillNeeds needs) const;
};

void PlaySkillSteps(const SkillScenario& scenario, std::span<const SkillStep> steps);

// Starts an effect on one actor that leads to another. False when either is missing or none started.
bool LaunchEffectToward(int effectId, CGameActor* from, const CGameActor* to, std::optional<int> value = {});

// The words of the tables. S: on the source, the user of the skill; T: on its target.
namespace skillsteps {

using enum SkillStep::Aim;

constexpr SkillStep StepOn(bool isOnTarget, SkillStep::Act act, int effect, int value = 0,
                           SkillStep::Aim aim = kNowhere) {
    return {.act = act, .isOnTarget = isOnTarget, .aim = aim, .effect = effect, .value = value};
}
constexpr SkillStep S(int effect, SkillStep::Aim aim = kNowhere) {
    return StepOn(false, SkillStep::kStart, effect, 0, aim);
}
constexpr SkillStep T(int effect, SkillStep::Aim aim = kNowhere) {
    return StepOn(true, SkillStep::kStart, effect, 0, aim);
}
constexpr SkillStep OnceS(int effect) { return StepOn(false, SkillStep::kStartOnce, effect); }
constexpr SkillStep AgainS(int effect) { return StepOn(false, SkillStep::kRestart, effect); }
constexpr SkillStep AgainT(int effect) { return StepOn(true, SkillStep::kRestart, effect); }
constexpr SkillStep StopS(int effect) { return StepOn(false, SkillStep::kStop, effect); }
constexpr SkillStep Own(int effect) { return StepOn(false, SkillStep::kStartOwn, effect); }
constexpr SkillStep SmokeS() { return StepOn(false, SkillStep::kSmoke, 0); }
constexpr SkillStep SmokeT() { return StepOn(true, SkillStep::kSmoke, 0); }
constexpr SkillStep EmotionS(int number) { return StepOn(false, SkillStep::kEmotion, 0, number); }
constexpr SkillStep StateS(ActorState state) { return StepOn(false, SkillStep::kState, 0, state); }
constexpr SkillStep Pace(int ticks) { return StepOn(false, SkillStep::kMotionPace, 0, ticks); }
constexpr SkillStep Between(int effect, int level) {
    return StepOn(false, SkillStep::kBetween, effect, level);
}
constexpr SkillStep OnCell(int effect, int life) { return StepOn(false, SkillStep::kOnCell, effect, life); }
constexpr SkillStep SoundAbove(const char* wave, int height) {
    return {.act = SkillStep::kSound, .value = height, .wave = wave};
}
constexpr SkillStep Sound(const char* wave) { return SoundAbove(wave, 0); }
constexpr SkillStep SoundAtT(const char* wave) {
    return {.act = SkillStep::kSoundThere, .isOnTarget = true, .wave = wave};
}
constexpr SkillStep Shake() { return {.act = SkillStep::kShakeCamera}; }
constexpr SkillStep IfStarted() { return {.act = SkillStep::kIfStarted}; }
// The user runs through some motions of an action, then holds one.
constexpr SkillStep Motion(int action, int first, int last, int hold, int milliseconds, bool loops = false) {
    const auto byte = [](int value) { return static_cast<std::uint8_t>(value); };
    return {.act = SkillStep::kMotion,
            .loops = loops,
            .action = byte(action),
            .first = byte(first),
            .last = byte(last),
            .hold = byte(hold),
            .effect = milliseconds};
}

}  // namespace skillsteps
