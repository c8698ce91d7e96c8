/*
 * Looks up the effect and the state for a skill in one table for use and one for casting, with
 * `kBashEffect` and a usual state if no row contains the skill; for casting, the effect is then
 * adjusted to the job and the element.
 */
#include "world/skills/poses.h"

#include <algorithm>

#include "session/character/jobs.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_ids.h"
#include "world/actors/actor_states.h"
#include "world/skills/tables/skill_poses.h"

namespace {

// The casting rings for the elements, such as water and fire. The index is the number of the element.
constexpr int kElementRings[] = {kCastingEffect,     kWaterCastingEffect, kEarthCastingEffect,
                                 kFireCastingEffect, kWindCastingEffect,  kPoisonCastingEffect,
                                 kHolyCastingEffect};

template <std::size_t N>
SkillPose FindPose(const SkillPoseRow (&table)[N], int skillId, ActorState usual) {
    const auto row = std::ranges::find_if(
        table, [skillId](const SkillPoseRow& poses) { return ContainsSkill(poses.skills, skillId); });
    return row == std::end(table) ? SkillPose{kBashEffect, usual}
                                  : SkillPose{row->effect, ActorState{row->state}};
}

}  // namespace

SkillPose GetSkillUsePose(int skillId) { return FindPose(kUsePoses, skillId, kStateUseSkill); }

SkillPose GetCastPose(int skillId, int element, int job) {
    SkillPose pose = FindPose(kCastPoses, skillId, kStateCast);
    if (skillId == kDashingFistSkill && job >= kChampion) pose.effect = kInkCastingEffect;
    // Only the plain ring is replaced; a row with another effect keeps it. Element 3 gives
    // `kFireCastingEffect`, and a number outside the array leaves the plain ring.
    if (pose.effect == kCastingEffect && element >= 0 && element < std::ssize(kElementRings))
        pose.effect = kElementRings[element];
    return pose;
}
