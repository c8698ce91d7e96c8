// Skills, as they are seen on who uses them: on a target, and on a cell of the ground.
#include <algorithm>
#include <cstdlib>

#include "core/act_res.h"
#include "core/attr_res.h"
#include "core/is_among.h"
#include "core/service.h"
#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "session/character/job_kind.h"
#include "session/map/map_state.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_info.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"
#include "world/actors/hit_counts.h"
#include "world/effects/vex_effect.h"
#include "world/objects/spawn.h"
#include "world/skills/skill_effects.h"
#include "world/skills/tables/ground_skills.h"
#include "world/skills/tables/skill_motions.h"

namespace {

template <std::size_t N>
int ValueOf(const SkillValue (&table)[N], int skillId) {
    const auto row = std::ranges::find(table, skillId, &SkillValue::skillId);
    return row != std::end(table) ? row->value : 0;
}

void Play(const char* wave) {
    if (wave != nullptr) PlayWave(wave, 0, 0, 0);
}

// Of most skills the attacker swings once, however many blows follow; of these he swings with each.
bool SwingsEachTime(int skillId) {
    return skillId == 136 || skillId == 372 || skillId == 394 || skillId == 2022;
}
bool TurnsTarget(int skillId) { return skillId == 136 || skillId == 272 || skillId == 2022; }

// The second effect of a hit; one of them grows with the level.
int SecondEffect(int skillId, int level) {
    const int effect = GetSkillTargetEffect(skillId);
    return effect == kFirstSerialBlowsEffect && level >= 2 && level <= 5 ? effect + level - 1 : effect;
}

}  // namespace

// ---- On a target

void CGameActor::ProcessSkillHit(SkillHitRecord hit) {
    hit.hits = CountHits(hit.type, hit.hits);
    if (hit.skillId == 56) hit.level = hit.hits;
    m_targetId = hit.targetId;
    Vec3 aim;
    CGameActor* target = FindTarget(hit.targetId, aim);
    SendCompanionMark(hit.skillId, aim);
    const bool isShown = hit.type == kHitNoFlinch || hit.type == kHitSkill || hit.type == kHitSkillMulti ||
                         hit.type == kHitMulti || hit.type == kHitMultiNoFlinch;
    if (!isShown || (hit.type == kHitSkill && QueuePlainSkillHit(target, hit))) return;

    UseSkill(hit, target, aim);
    if (target == nullptr) return;
    const int delay = GetBlowTime(true);
    if (const int effect = GetSkillUserEffect(hit.skillId); effect > 0)
        StartSkillEffect(effect, EffectAim{target->m_pos, target->m_gid}, hit.hits);
    SendSkillBlows(*target, hit, delay);
}

// Falcons and mounts attack by themselves.
void CGameActor::SendCompanionMark(int skillId, const Vec3& aim) {
    const bool byFalcon = skillId == 129 || skillId == 130 || skillId == 381;
    const bool byMount = skillId == 2243 || skillId == 2244;
    if (byFalcon) Marks().SendOut(kSlotFalcon, aim);
    if (byMount) Marks().SendOut(kSlotCart, aim);
}

void CGameActor::UseSkill(const SkillHitRecord& hit, CGameActor* target, const Vec3& aim) {
    constexpr int kWithoutEffect = -2;
    SetAttackMotionTime(hit.attackMotion);
    if (!IsAmong(kSelfMotionSkills, hit.skillId)) TakeUsePose(hit.skillId);
    if (IsSkillUseEffectShown(hit.skillId) && hit.level != kWithoutEffect)
        StartSkillEffect(GetUsePose(hit.skillId).effect, {}, hit.hits);
    LaunchSkillEffects(hit.skillId, hit.hits, this, target);
    if (target != this) SetRotationToward(aim.x, aim.z);
}

// A blow that a skill deals beside its main target: only that shows it. False: the skill shows more.
bool CGameActor::QueuePlainSkillHit(CGameActor* target, const SkillHitRecord& hit) {
    if (target == nullptr) return hit.skillId == 2450;
    if (IsAmong(kSpecialHitSkills, hit.skillId)) return false;
    HitRecord record = MakeSkillHit(hit, GetBlowTime(true));
    record.look = HitLook::Skill;
    target->QueueHit(record);
    return true;
}

HitRecord CGameActor::MakeSkillHit(const SkillHitRecord& hit, int delay) const {
    HitRecord record;
    record.targetId = hit.targetId;
    record.attackerId = m_gid;
    record.damage = DamageOfOne(hit.damage, hit.hits);
    record.due = timeGetTime() + static_cast<std::uint32_t>(delay);
    record.knockBack = hit.knockBack;
    record.total = hit.level;
    record.motionFactor = static_cast<float>(hit.damageMotion) / 288;
    return record;
}

void CGameActor::SendSkillBlows(CGameActor& target, const SkillHitRecord& hit, int delay) {
    const int skill = hit.skillId;
    const HitType type = skill == 170 ? kHitCritical : hit.type;
    HitRecord record = MakeSkillHit(hit, delay + ValueOf(kSkillDelays, skill));
    record.look = type == kHitNoFlinch || type == kHitMultiNoFlinch ? HitLook::NoFlinch
                  : type == kHitSkillMulti                          ? HitLook::SkillMulti
                  : type == kHitCritical                            ? HitLook::Critical
                                                                    : HitLook::Skill;
    record.firstEffect = skill == 54 && hit.damage == 0 ? -1 : ValueOf(kFirstEffects, skill);
    record.secondEffect = skill == 54 && hit.damage != 0 ? -1 : SecondEffect(skill, hit.level);

    const bool isTotal = IsAmong(kTotalSkills, skill);
    const bool tellsTotal = isTotal || hit.hits > 1 || IsAmong(kComboSkills, skill);
    target.QueueHit(record, tellsTotal ? record.damage : 0, isTotal ? HitLook::Total : HitLook::Combo);
    MoveBySkill(skill, target);

    const std::uint32_t interval = skill == 56 ? 280 : 200;
    for (int blow = 2; blow <= hit.hits; ++blow) {
        record.due += interval;
        record.secondEffect = TurnsTarget(skill) ? static_cast<int>(HitRecord::kTurnsTarget) : -1;
        if (SwingsEachTime(skill)) QueueSwing(record.due);
        if ((skill == 136 || skill == 2022) && blow >= 8) record.firstEffect = kLensBurstEffect;
        target.QueueHit(record, DamageSoFar(hit.damage, hit.hits, blow),
                        isTotal ? HitLook::TotalOnly : HitLook::Combo);
    }
}

void CGameActor::QueueSwing(std::uint32_t due) {
    HitRecord swing;
    swing.look = HitLook::Swing;
    swing.due = due;
    swing.targetId = swing.attackerId = m_gid;
    QueueHit(swing);
}

void CGameActor::MoveBySkill(int skillId, CGameActor& target) {
    const auto row = std::ranges::find(kSkillMotions, skillId, &SkillMotion::skillId);
    if (row == std::end(kSkillMotions)) return;
    if (row->ticksPerStep != 0) SetMotionStepPeriod(row->ticksPerStep);
    if (row->action != 0) {
        const int time =
            row->milliseconds == kActorDelay ? g_session.m_map.ActorDelay(m_gid) : row->milliseconds;
        PlaySpecialMotion(row->action, row->first, row->last, row->action, row->last, true, time, false);
    }
    if (skillId == 271) m_dashing = true;
    if (row->unlessShown != 0 && HasEffect(row->unlessShown)) return;
    if (skillId == 2332 && &target == this) return;
    if (row->shakesCamera) Ask(kModeShakeCamera, kLongShake);
    Play(row->wave);
    for (const int effect : row->userEffects)
        if (effect != 0) LaunchEffect(effect);
    for (const int effect : row->targetEffects)
        if (effect != 0) target.LaunchEffect(effect);
    if (row->aimedEffect != 0) StartSkillEffect(row->aimedEffect, EffectAim{target.m_pos, target.m_gid}, {});
}

// ---- On a cell

namespace {

// Some skills show another effect than usual. What carries it lives a little longer than the usual effect
// lasts.
void ShowOnGround(const Vec3& place, int effect, int usualEffect) {
    constexpr int kMore = 10;
    const EffectRow* row = FindEffectRow(usualEffect);
    LaunchDummyEffect(place, effect, row != nullptr ? row->duration + kMore : kMore);
}

// Some look different by level or settings.
int EffectOnGround(const GroundSkill& row, int level) {
    if (row.skillId == 478)
        return level < 6   ? kFallingRedPotionEffect
               : level > 9 ? kFallingWhitePotionEffect
                           : kFallingYellowPotionEffect;
    if (row.skillId == 89 && g_serviceType == kKoreanService && g_session.m_options.isMinEffect)
        return kSmallSnowstormEffect;
    return row.effect;
}

}  // namespace

void CGameActor::ProcessGroundSkill(const GroundSkillRecord& skill) {
    const GroundPoint middle = ConvertToWorld(skill.cell);
    const Vec3 place{middle.x, MapGrid().GetHeight(middle.x, middle.z), middle.z};
    m_targetId = 0;
    if (skill.skillId == 83) {
        m_curAction = kPersonStrikesOtherwise;
        if (const CActRes* act = GetActRes()) m_curMotion = act->GetMotionCount(m_curAction) - 1;
    } else {
        SetRotationToward(place.x, place.z);
        TakeUsePose(skill.skillId);
    }
    SendCompanionMark(skill.skillId, place);
    ShowGroundSkill(skill, place);
    const auto row = std::ranges::find(kGroundSkills, skill.skillId, &GroundSkill::skillId);
    if (row == std::end(kGroundSkills)) return;
    if (row->effect != 0) ShowOnGround(place, EffectOnGround(*row, skill.level), row->effect);
    for (int i = 0; i < 2 && row->secondEffect != 0; ++i)
        ShowOnGround(place, row->secondEffect, row->secondEffect);
    if (row->ownEffect != 0) LaunchEffect(row->ownEffect);
    Play(row->wave);
}

// Those that do more than the table can tell.
void CGameActor::ShowGroundSkill(const GroundSkillRecord& skill, const Vec3& place) {
    switch (skill.skillId) {
        case 478:
            if (skill.level >= 6 && skill.level <= 9) PlayWave("assulter_attack.wav", 0, -150, 0);
            break;
        case 2260: StartSkillEffect(kRoaringBlizzardEffect, EffectAim{place}, {}); break;
        case 2447: {
            const auto near = [] { return static_cast<float>(std::rand() % 21 - 10); };
            Play("effect\\wl_jackfrost.wav");
            for (int i = 0; i < 10; ++i) {
                const Vec3 aim{place.x + near(), place.y, place.z + near()};
                StartSkillEffect(kBlizzardEffect, EffectAim{aim}, {});
            }
            break;
        }
        case 264: SlideTo(skill.cell); break;
        default: break;
    }
}

// Only players' characters slide so. They leave an after-image on their way.
void CGameActor::SlideTo(const Cell& cell) {
    constexpr int kSpeed = 15;  // milliseconds a cell
    constexpr int kTrail = 100;
    if (!IsPlayerJob(GetJob())) return;
    if (CVexEffect* image = LaunchEffect(kAfterImagesEffect)) {
        image->State<AfterImageTint>() = kPaleImages;
        image->SetDuration(kTrail);
    }
    JumpTo(cell, kSpeed);
    if (m_state != kStateWalk) return;
    SetAction(m_baseAction + kPersonStrikes, kMotionOnce);
    m_curMotion = 7;
    m_motionFrozen = true;
}
