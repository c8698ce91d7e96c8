#include "world/skills/steps.h"

#include "render/sound_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"
#include "world/effects/effect_mgr.h"
#include "world/objects/spawn.h"

namespace {

std::optional<EffectAim> FindAim(const SkillScenario& scenario, SkillStep::Aim aim) {
    const bool isAtTarget = aim == SkillStep::kToT || aim == SkillStep::kAfterT;
    const CGameActor* actor = isAtTarget ? scenario.target : scenario.source;
    if (aim == SkillStep::kToCell) return EffectAim{scenario.cell};
    if (aim == SkillStep::kNowhere || actor == nullptr) return {};
    const bool follows = aim == SkillStep::kAfterS || aim == SkillStep::kAfterT;
    return EffectAim{actor->m_pos, follows ? actor->m_gid : 0};
}

// False when an effect could not start.
bool DoOnActor(CGameActor& actor, const SkillStep& step, const std::optional<EffectAim>& aim) {
    switch (step.act) {
        case SkillStep::kStartOnce:
            if (actor.HasEffect(step.effect)) return true;
            break;
        case SkillStep::kStartOwn:
            if (!actor.IsPlayer()) return false;
            break;
        case SkillStep::kRestart: actor.ClearEffect(step.effect); break;
        case SkillStep::kStart: break;
        case SkillStep::kStop: actor.ClearEffect(step.effect); return true;
        case SkillStep::kSoundThere: actor.PlaySoundHere(step.wave); return true;
        case SkillStep::kMotion:
            actor.PlaySpecialMotion(step.action, step.first, step.last, step.action, step.hold, true,
                                    step.effect, step.loops);
            return true;
        case SkillStep::kMotionPace: actor.SetMotionStepPeriod(step.value); return true;
        case SkillStep::kState: actor.SetState(ActorState{step.value}); return true;
        case SkillStep::kSmoke: actor.Marks().Show(PassingMark::Smoke); return true;
        case SkillStep::kEmotion: actor.Marks().ShowEmotion(step.value); return true;
        default: return false;
    }
    return actor.StartSkillEffect(step.effect, aim, {});
}

bool Do(const SkillScenario& scenario, const SkillStep& step) {
    switch (step.act) {
        case SkillStep::kSound: PlayWave(step.wave, 0, static_cast<float>(step.value), 0); return true;
        case SkillStep::kShakeCamera: Ask(kModeShakeCamera, kLongShake); return true;
        case SkillStep::kOnCell: LaunchDummyEffect(scenario.cell, step.effect, step.value); return true;
        case SkillStep::kBetween:
            return LaunchEffectToward(step.effect, scenario.source, scenario.target, step.value);
        default: break;
    }
    CGameActor* actor = step.isOnTarget ? scenario.target : scenario.source;
    return actor != nullptr && DoOnActor(*actor, step, FindAim(scenario, step.aim));
}

}  // namespace

bool SkillScenario::Has(SkillNeeds needs) const {
    const bool needsSource = needs == SkillNeeds::Source || needs == SkillNeeds::Both;
    const bool needsTarget = needs == SkillNeeds::Target || needs == SkillNeeds::Both;
    return (!needsSource || source != nullptr) && (!needsTarget || target != nullptr);
}

void PlaySkillSteps(const SkillScenario& scenario, std::span<const SkillStep> steps) {
    bool hasStarted = true;
    for (const SkillStep& step : steps) {
        if (step.act == SkillStep::kNone || (step.act == SkillStep::kIfStarted && !hasStarted)) return;
        hasStarted = Do(scenario, step);
    }
}

bool LaunchEffectToward(int effectId, CGameActor* from, const CGameActor* to, std::optional<int> value) {
    if (from == nullptr || to == nullptr) return false;
    if (g_effectMgr.IsRegistered(effectId))
        return g_effectMgr.LaunchEffect(from->m_gid, effectId, from->m_pos) != nullptr;
    return from->StartSkillEffect(effectId, EffectAim{to->m_pos, to->m_gid}, value);
}
