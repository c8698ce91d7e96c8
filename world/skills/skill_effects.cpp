/*
 * Looks up in tables what a skill shows, and plays the effects of a hit. For casting and use, the
 * pose is only returned, while `LaunchSkillEffects` acts at once: it finds the row that fits the
 * skill and the effects that the actors already show, and carries out its actions in order. An
 * action can depend on the success of the one before it. The order of the rows matters in all
 * these tables, because the first match wins.
 */
#include "world/skills/skill_effects.h"

#include <algorithm>

#include "core/attr_res.h"
#include "render/sound_mgr.h"
#include "session/character/jobs.h"
#include "session/skills/effect_ids.h"
#include "session/tables/skill_sets.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"
#include "world/skills/steps.h"
#include "world/skills/tables/skill_hits.h"
#include "world/skills/tables/skill_states.h"

namespace {

void Play(const char* wave) { PlayWave(wave, 0, 0, 0); }

// Gives the row, or null when the skill has none.
template <std::size_t N>
const SkillState* FindState(const SkillState (&table)[N], int skillId) {
    const auto row = std::ranges::find_if(
        table, [skillId](const SkillState& states) { return HoldsSkill(states.skills, skillId); });
    return row == std::end(table) ? nullptr : row;
}

SkillPose MakePose(const SkillState& row) { return {row.effect, ActorState{row.state}}; }

template <std::size_t N>
int FindHitEffect(const SkillHitEffect (&table)[N], int skillId, int usual) {
    // Both ends of the range belong to it. If ranges overlap, the earlier row hides the later one.
    const auto row = std::ranges::find_if(table, [skillId](const SkillHitEffect& effect) {
        return skillId >= effect.first && skillId <= effect.last;
    });
    return row == std::end(table) ? usual : row->effect;
}

// The casting ring, in the colour of the element where there is one.
constexpr int kElementRings[] = {kCastingEffect,     kWaterCastingEffect, kEarthCastingEffect,
                                 kFireCastingEffect, kWindCastingEffect,  kPoisonCastingEffect,
                                 kHolyCastingEffect};

// Carries out the rows of the table for one hit.
class HitEffects {
public:
    // Holds references, so it must not outlive the two actors. `LaunchSkillEffects` creates one
    // for a single call.
    HitEffects(int value, CGameActor& user, CGameActor& target)
        : m_value(value), m_user(user), m_target(target) {}

    void Launch(int skillId) {
        // A skill may have several rows with different conditions. A row without a condition has
        // to stand after the others of its skill, or they are never chosen.
        const auto row = std::ranges::find_if(skillhits::kSkillHits, [&](const skillhits::SkillHit& hit) {
            return hit.skillId == skillId && Applies(hit.when);
        });
        if (row == std::end(skillhits::kSkillHits)) return;
        bool started = true;
        for (const skillhits::Action& action : row->actions) {
            // If an effect of kind `Flying` doesn't start, an `IfStarted` behind it ends the row,
            // so that later actions such as a sound are left out.
            if (action.kind == skillhits::Kind::IfStarted && !started) return;
            started = Do(action);
        }
    }

private:
    bool Applies(const skillhits::Condition& when) const {
        switch (when.who) {
            case skillhits::kUserShows: return m_user.HasEffect(when.effect);
            case skillhits::kTargetShows: return m_target.HasEffect(when.effect);
            default: return true;
        }
    }

    std::optional<EffectAim> Aim(skillhits::Move move) const {
        switch (move) {
            case skillhits::kToUser: return EffectAim{m_user.m_pos};
            case skillhits::kToTarget: return EffectAim{m_target.m_pos};
            // This effect looks for its target by itself.
            case skillhits::kTargetId: return EffectAim{m_target.m_pos, m_target.m_gid};
            default: return std::nullopt;
        }
    }

    bool StartOn(CGameActor* actor, const skillhits::Action& action) const {
        std::optional<int> value;
        // In a row, 0 means that no value is passed. `kCallersValue` passes `m_value` instead,
        // even if that is 0.
        if (action.value != 0) value = action.value == skillhits::kCallersValue ? m_value : action.value;
        // The actor can be null only for `Kind::Player`, when `FindPlayer` finds nobody; the other
        // two come from references.
        return actor && actor->StartSkillEffect(action.effect, Aim(action.move), value);
    }

    bool Do(const skillhits::Action& action) const {
        using skillhits::Kind;
        switch (action.kind) {
            case Kind::User: return StartOn(&m_user, action);
            case Kind::Target: return StartOn(&m_target, action);
            case Kind::Player: return StartOn(FindPlayer(), action);
            case Kind::Flying: return LaunchEffectToward(action.effect, &m_user, &m_target);
            case Kind::Ground:
                LaunchDummyEffect(Aim(action.move)->position, action.effect, action.value);
                break;
            case Kind::Wave: Play(action.wave); break;
            case Kind::Shake: Ask(kModeShakeCamera, kLongShake); break;
            default: break;
        }
        // Sounds, shaking and effects on the ground count as started, and so does `IfStarted`
        // itself.
        return true;
    }

    int m_value;
    CGameActor& m_user;
    CGameActor& m_target;
};

// An arrow at the target, and one at each cell around it.
void LaunchArrowShower(const CGameActor& user, const CGameActor& target) {
    constexpr float kDelay = 18;
    constexpr Cell kAround[] = {{1, 0}, {1, 1}, {1, -1}, {-1, 0}, {-1, 1}, {-1, -1}, {0, 1}, {0, -1}};
    const Vec3 from = user.m_pos;
    const Vec3 to = target.m_pos;
    const Cell middle = ConvertToCell(to.x, to.z);
    SpawnArrowMissile(from, to, kDelay);
    // The first arrow flies to the target's exact position. These eight end at the cells around
    // it, at the height of the ground there.
    for (const Cell& way : kAround) {
        const GroundPoint cell = ConvertToWorld({middle.x + way.x, middle.y + way.y});
        SpawnArrowMissile(from, {cell.x, MapGrid().GetHeight(cell.x, cell.z), cell.z}, kDelay);
    }
}

}  // namespace

SkillPose GetUsePose(int skillId) {
    const SkillState* row = FindState(kSkillUseStates, skillId);
    return row ? MakePose(*row) : SkillPose{kBashEffect, ActorState{7}};
}

SkillPose GetCastPose(int skillId, int element, int job) {
    const SkillState* row = FindState(kSkillCastStates, skillId);
    SkillPose pose = row ? MakePose(*row) : SkillPose{kBashEffect, ActorState{8}};
    if (skillId == 271 && job >= kChampion) pose.effect = kInkCastingEffect;
    // The table decides first: only a pose with the plain ring gets that of the element, so
    // element 1 gives `kWaterCastingEffect`. A number outside the array changes nothing.
    if (pose.effect == kCastingEffect && element >= 0 && element < std::ssize(kElementRings))
        pose.effect = kElementRings[element];
    return pose;
}

void PlayCastSound(int skillId) {
    const SkillState* row = FindState(kSkillCastStates, skillId);
    if (row && row->wave) Play(row->wave);
}

int GetSkillUserEffect(int skillId) { return FindHitEffect(kSkillUserEffects, skillId, -1); }

int GetSkillTargetEffect(int skillId) {
    constexpr int kLastKnown = 3025;
    // A skill that isn't in the table still gets the ring if its id is at most 3025; from 3026 on,
    // the result is -1.
    return FindHitEffect(kSkillTargetEffects, skillId, skillId <= kLastKnown ? kHitRingEffect : -1);
}

void LaunchSkillEffects(int skillId, int value, CGameActor* user, CGameActor* target) {
    if (!user || !target) return;
    // This skill bypasses `HitEffects`, so a row for it in `kSkillHits` isn't looked at here.
    if (skillId == 47)
        LaunchArrowShower(*user, *target);
    else
        HitEffects(value, *user, *target).Launch(skillId);
}
