/*
 * Finds the row of `kSkillLooks` for a skill and a moment, and carries out its steps in order.
 * `ShowSkill` passes the steps to `RunStep`, which deals with sounds, the camera and the ground
 * itself, and hands steps that concern a single actor on to `RunStepOnActor`. A step reports
 * whether it took effect, and a `kIfStarted` step ends the row if the one before it didn't. The
 * same `SkillUse` goes through all of this unchanged and supplies the actors, aims and values.
 */
#include "world/skills/steps.h"

#include <algorithm>

#include "core/attr_res.h"
#include "render/sound_mgr.h"
#include "session/map/map_state.h"
#include "session/session.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/effects/effect_mgr.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"
#include "world/skills/tables/skill_looks.h"

namespace {

bool AreMet(const SkillNeeds& needs, const SkillUse& use) {
    const CGameActor *source = use.source, *target = use.target;
    // `shown` is looked for on the source, even if `who` asks for the target.
    if (needs.shown != kNoEffect && (source == nullptr || !source->HasEffect(needs.shown))) return false;
    switch (needs.who) {
        case SkillNeeds::kSource: return source != nullptr;
        case SkillNeeds::kTarget: return target != nullptr;
        case SkillNeeds::kBoth: return source != nullptr && target != nullptr;
        case SkillNeeds::kOther: return source != nullptr && target != nullptr && source != target;
        case SkillNeeds::kPerson: return source != nullptr && !IsMonster(source);
        case SkillNeeds::kNoMonster: return !IsMonster(source);
        default: return true;
    }
}

std::optional<EffectTarget> FindAim(const SkillUse& use, SkillStep::Aim aim) {
    // A cell needs no actor, so this comes before the test for null.
    if (aim == SkillStep::kToCell) return EffectTarget{use.GetAimedPosition()};
    const bool isAtTarget = aim == SkillStep::kToTarget || aim == SkillStep::kFollowTarget;
    const CGameActor* actor = isAtTarget ? use.target : use.source;
    if (aim == SkillStep::kNowhere || actor == nullptr) return {};
    const bool follows = aim == SkillStep::kFollowSource || aim == SkillStep::kFollowTarget;
    // Without following, the id is 0 and only the present position is passed on.
    return EffectTarget{actor->m_pos, follows ? actor->m_gid : 0};
}

std::optional<int> FindValue(const SkillUse& use, int value) {
    // A row can't pass a plain 0, because 0 means no value; `kAmount` can still yield one.
    switch (value) {
        case 0: return {};
        case SkillStep::kAmount: return use.amount;
        case SkillStep::kLevel: return use.GetLevel();
        default: return value;
    }
}

void PlayStepMotion(CGameActor& actor, const SkillStep& step) {
    // `kServerTime` takes the duration that the session holds for this actor; any other value is
    // the time itself.
    const int time = step.value == SkillStep::kServerTime ? g_session.m_map.GetActorSkillDuration(actor.m_gid)
                                                          : step.value;
    actor.PlaySpecialMotion(step.action, step.first, step.last, step.action, step.hold, step.value != 0, time,
                            step.loops);
}

// Returns false if an effect couldn't start.
bool RunStepOnActor(CGameActor& actor, const SkillStep& step, const SkillUse& use) {
    const std::optional<EffectTarget> aim = FindAim(use, step.aim);
    // Cases that break go on to start the effect below; those that return are finished.
    switch (step.act) {
        case SkillStep::kStartOnce:
            // An effect that is already there counts as started, so the steps after a `kIfStarted`
            // still run.
            if (actor.HasEffect(step.effect)) return true;
            break;
        case SkillStep::kStartOwn:
            // Returning false lets a following `kIfStarted` end the row for other actors.
            if (!actor.IsPlayer()) return false;
            break;
        case SkillStep::kRestart: actor.StopAllInstances(step.effect); break;
        case SkillStep::kStart:
        case SkillStep::kStartOnPlayer: break;
        case SkillStep::kStop: actor.StopAllInstances(step.effect); return true;
        case SkillStep::kSoundAtTarget: actor.PlaySoundHere(step.wave); return true;
        case SkillStep::kMotion: PlayStepMotion(actor, step); return true;
        case SkillStep::kMotionPace: actor.SetMotionStepPeriod(step.value); return true;
        case SkillStep::kDash: actor.m_dashing = true; return true;
        case SkillStep::kState: actor.SetState(ActorState{step.value}); return true;
        case SkillStep::kSmoke: actor.Marks().Show(OneShotMark::Smoke); return true;
        case SkillStep::kEmotion: actor.Marks().ShowEmotion(step.value); return true;
        case SkillStep::kSendFalcon:
            // Without an aim nothing is sent, but the step still counts as done.
            if (aim) actor.Marks().SendToAttack(kSlotFalcon, aim->position);
            return true;
        default: return false;
    }
    return actor.StartSkillEffect(step.effect, aim, FindValue(use, step.value));
}

bool StartEffectOnGround(const SkillStep& step, const SkillUse& use) {
    const std::optional<EffectTarget> aim = FindAim(use, step.aim);
    // A value of 0 in the row stands for the effect's own lifetime. Without an aim, the step
    // counts as failed.
    if (aim)
        LaunchDummyEffect(aim->position, step.effect,
                          step.value != 0 ? step.value : GetGroundLifetime(step.effect));
    return aim.has_value();
}

CGameActor* GetStepActor(const SkillStep& step, const SkillUse& use) {
    if (step.act == SkillStep::kStartOnPlayer) return FindPlayer();
    return step.isOnTarget ? use.target : use.source;
}

bool RunStep(const SkillStep& step, const SkillUse& use) {
    switch (step.act) {
        case SkillStep::kSound: PlayWave(step.wave, 0, static_cast<float>(step.value), 0); return true;
        case SkillStep::kShakeCamera: Ask(kModeShakeCamera, kLongShake); return true;
        case SkillStep::kOnGround: return StartEffectOnGround(step, use);
        case SkillStep::kBetween:
            return LaunchEffectToward(step.effect, use.source, use.target, FindValue(use, step.value));
        // This counts as done even if the function finds an actor missing and does nothing.
        case SkillStep::kDo: step.code(use); return true;
        default: break;
    }
    CGameActor* actor = GetStepActor(step, use);
    return actor != nullptr && RunStepOnActor(*actor, step, use);
}

}  // namespace

Vec3 SkillUse::GetAimedPosition() const {
    const GroundPoint middle = ConvertToWorld(cell);
    return {middle.x, GetMapGrid().GetHeight(middle.x, middle.z), middle.z};
}

void ShowSkill(SkillMoment moment, const SkillUse& use) {
    // The first row that fits wins, so rows with stricter needs have to stand before general ones
    // for the same skill and moment.
    const auto look = std::ranges::find_if(skillsteps::kSkillLooks, [&](const SkillLook& row) {
        return row.moment == moment && row.skills.Contains(use.skillId) && AreMet(row.needs, use);
    });
    if (look == std::end(skillsteps::kSkillLooks)) return;
    bool hasStarted = true;
    for (const SkillStep& step : look->steps) {
        // `hasStarted` tells only about the step directly before. `kNone` ends the row, so steps
        // behind it never run.
        if (step.act == SkillStep::kNone || (step.act == SkillStep::kIfStarted && !hasStarted)) return;
        hasStarted = RunStep(step, use);
    }
}

int GetGroundLifetime(IdOf<EffectId> effectId) {
    // The invisible object on which the effect plays has to exist a little longer than the effect.
    constexpr int kMore = 10;
    const EffectRow* row = FindEffectRow(effectId);
    // A duration of 90 gives 100, and an effect without a row gets just 10.
    return row != nullptr ? row->duration + kMore : kMore;
}

bool LaunchEffectToward(int effectId, CGameActor* from, const CGameActor* to, std::optional<int> value) {
    if (from == nullptr || to == nullptr) return false;
    // Registered effects start through the manager, which gets neither the target nor `value`; the
    // others are given the target's position and id.
    if (g_effectMgr.IsRegistered(effectId))
        return g_effectMgr.LaunchEffect(from->m_gid, effectId, from->m_pos) != nullptr;
    return from->StartSkillEffect(effectId, EffectTarget{to->m_pos, to->m_gid}, value);
}
