// How actors show that they use a skill, on a target or on a cell of the ground.
#include <algorithm>

#include "core/act_res.h"
#include "core/is_among.h"
#include "platform/clock.h"
#include "session/character/job_kind.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_ids.h"
#include "session/skills/skill_owner.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"
#include "world/actors/hit_counts.h"
#include "world/effects/vex_effect.h"
#include "world/skills/poses.h"
#include "world/skills/show_skill.h"
#include "world/skills/tables/skill_hits.h"
#include "world/skills/tables/skill_poses.h"

namespace {

bool IsSonicBlow(int skillId) { return skillId == kSonicBlowSkill || skillId == kOtherSonicBlowSkill; }

// Returns whether the attacker swings again for each hit. For most skills it swings only once.
bool SwingsPerHit(int skillId) {
    return IsSonicBlow(skillId) || skillId == kRushingBlowsSkill || skillId == kArrowRainSkill;
}
bool TurnsTarget(int skillId) { return IsSonicBlow(skillId) || skillId == kChainBlowsSkill; }

// Sets `secondEffect` to the skill's effect in `kSecondHitEffects`. If this is `kFirstSerialBlowsEffect`, the
// level of the skill selects one of several variants.
void SetSecondEffect(HitRecord& hit, int skillId, int level) {
    const auto row = std::ranges::find_if(kSecondHitEffects, [skillId](const HitEffect& effect) {
        return skillId >= effect.first && skillId <= effect.last;
    });
    if (row == std::end(kSecondHitEffects)) {
        if (skillId <= kLastPlayerSkill) hit.secondEffect = kHitRingEffect;
        return;
    }
    const bool grows = row->effect == kFirstSerialBlowsEffect && level >= 2 && level <= 5;
    hit.secondEffect = grows ? row->effect + level - 1 : row->effect;
    hit.turnsTarget = row->turnsTarget;
}

}  // namespace

// ---- Skills on a target

void CGameActor::ProcessSkillHit(SkillHitRecord hit) {
    hit.hits = GetHitCount(hit.type, hit.hits);
    if (hit.skillId == kPierceSkill) hit.level = hit.hits;
    m_targetId = hit.targetId;
    Vec3 aim;
    CGameActor* target = FindTarget(hit.targetId, aim);
    SendFalconOrMount(hit.skillId, aim);
    const bool isShown = hit.type == kHitNoFlinch || hit.type == kHitSkill || hit.type == kHitSkillMulti ||
                         hit.type == kHitMulti || hit.type == kHitMultiNoFlinch;
    if (!isShown || (hit.type == kHitSkill && QueuePlainSkillHit(target, hit))) return;

    PlaySkillUse(hit, target, aim);
    if (target == nullptr) return;
    // This must be calculated before `ShowSkill`, which may start another motion.
    const int delay = GetTimeUntilHit(true);
    ShowSkill(SkillMoment::Hit, {.skillId = hit.skillId,
                                 .amount = hit.hits,
                                 .source = this,
                                 .target = target,
                                 .targetId = hit.targetId});
    LaunchSkillHits(*target, hit, delay);
}

// Sends the falcon or the mount to the target if the skill is one of its attacks.
void CGameActor::SendFalconOrMount(int skillId, const Vec3& aim) {
    const bool byFalcon =
        skillId == kFalconAttackSkill || skillId == kFalconFlightSkill || skillId == kOtherFalconAttackSkill;
    const bool byMount = skillId == kWolfStrikeSkill || skillId == kWolfBiteSkill;
    if (byFalcon) Marks().SendToAttack(kSlotFalcon, aim);
    if (byMount) Marks().SendToAttack(kSlotCart, aim);
}

void CGameActor::PlaySkillUse(const SkillHitRecord& hit, CGameActor* target, const Vec3& aim) {
    constexpr int kWithoutEffect = -2;
    SetAttackMotionTime(hit.attackMotion);
    if (!IsAmong(kHitsWithoutPose, hit.skillId)) StartSkillUsePose(hit.skillId);
    if (hit.level != kWithoutEffect) StartSkillEffect(GetSkillUsePose(hit.skillId).effect, {}, hit.hits);
    if (target != this) SetRotationToward(aim.x, aim.z);
}

// Shows a hit of type `kHitSkill`, which the server uses for actors beside the skill's main target. Most
// skills then show only the damage and the flinch. For the skills in `kSpecialHitSkills`, the function does
// nothing and returns false, and the caller has to show the skill with its pose and its effects.
bool CGameActor::QueuePlainSkillHit(CGameActor* target, const SkillHitRecord& hit) {
    if (target == nullptr) return hit.skillId == kCloudSkill;
    if (IsAmong(kSpecialHitSkills, hit.skillId)) return false;
    HitRecord record = MakeSkillHit(hit, GetTimeUntilHit(true));
    record.look = HitLook::Skill;
    target->QueueHit(record);
    return true;
}

HitRecord CGameActor::MakeSkillHit(const SkillHitRecord& hit, int delay) const {
    HitRecord record;
    record.attackerId = m_gid;
    record.damage = GetDamagePerHit(hit.damage, hit.hits);
    record.hidesNumber = hit.hidesNumber;
    record.due = timeGetTime() + static_cast<std::uint32_t>(delay);
    record.knockBack = hit.knockBack;
    record.motionFactor = static_cast<float>(hit.damageMotion) / kUsualDamageMotion;
    return record;
}

void CGameActor::LaunchSkillHits(CGameActor& target, const SkillHitRecord& hit, int delay) {
    const int skill = hit.skillId;
    const HitType type = skill == kCriticalSkill ? kHitCritical : hit.type;
    HitRecord record = MakeSkillHit(hit, delay + FindSkillValue(kSkillHitDelays, skill));
    record.look = type == kHitNoFlinch || type == kHitMultiNoFlinch ? HitLook::NoFlinch
                  : type == kHitSkillMulti                          ? HitLook::SkillMulti
                  : type == kHitCritical                            ? HitLook::Critical
                                                                    : HitLook::Skill;
    record.firstEffect = skill == kResurrectionSkill && hit.damage == 0
                             ? kNoEffect
                             : FindSkillValue(kFirstHitEffects, skill, kNoEffect);
    if (skill != kResurrectionSkill || hit.damage == 0) SetSecondEffect(record, skill, hit.level);

    const bool isTotal = IsAmong(kSkillsWithTotal, skill);
    const bool tellsTotal = isTotal || hit.hits > 1 || IsAmong(kComboSkills, skill);
    target.QueueHit(record, tellsTotal ? record.damage : 0, isTotal ? HitLook::Total : HitLook::Combo);

    const std::uint32_t interval = skill == kPierceSkill ? 280 : 200;
    for (int number = 2; number <= hit.hits; ++number) {
        record.due += interval;
        record.secondEffect = kNoEffect;
        record.turnsTarget = TurnsTarget(skill);
        if (SwingsPerHit(skill)) QueueSwing(record.due);
        if (IsSonicBlow(skill) && number >= 8) record.firstEffect = kLensBurstEffect;
        target.QueueHit(record, GetDamageSoFar(hit.damage, hit.hits, number),
                        isTotal ? HitLook::TotalOnly : HitLook::Combo);
    }
}

void CGameActor::QueueSwing(std::uint32_t due) {
    HitRecord swing;
    swing.look = HitLook::Swing;
    swing.due = due;
    swing.attackerId = m_gid;
    QueueHit(swing);
}

// ---- Skills on a cell

void CGameActor::ProcessGroundSkill(const GroundSkillRecord& skill) {
    const Vec3 place = SkillUse{.cell = skill.cell}.GetAimedPosition();
    m_targetId = 0;
    if (skill.skillId == kMeteorSkill) {
        m_curAction = kPersonStrikesAlternate;
        if (const CActRes* act = GetActRes()) m_curMotion = act->GetMotionCount(m_curAction) - 1;
    } else {
        // If the actor was sliding, the new pose ends the slide and puts the actor at its end. So the actor
        // turns to the cell only after that.
        StartSkillUsePose(skill.skillId);
        SetRotationToward(place.x, place.z);
    }
    SendFalconOrMount(skill.skillId, place);
    if (skill.skillId == kSlideSkill) SlideTo(skill.cell);
}

// Lets a player's character slide to the cell. It leaves after-images on its way. Other actors don't slide.
void CGameActor::SlideTo(const Cell& cell) {
    constexpr int kSpeed = 15;  // In milliseconds per cell.
    constexpr int kTrail = 100;
    if (!IsPlayerJob(GetJob())) return;
    if (CVexEffect* image = LaunchEffect(kAfterImagesEffect)) {
        image->GetState<AfterImageTint>() = kPaleImages;
        image->SetDuration(kTrail);
    }
    JumpOrSlideTo(cell, kSpeed);
    if (m_state != kStateWalk) return;
    SetAction(m_baseAction + kPersonStrikes, kMotionOnce);
    m_curMotion = 7;
    m_motionFrozen = true;
}
