// Attacks. The attacker starts its animation at once. The hits are shown later, when the weapon visibly
// strikes, so the target gets a `HitRecord` for each hit and keeps it until then.
#include <algorithm>

#include "core/act_res.h"
#include "core/is_among.h"
#include "platform/clock.h"
#include "platform/letter_case.h"
#include "session/character/job_kind.h"
#include "session/skills/effect_ids.h"
#include "world/actors/game_actor.h"
#include "world/actors/hit_counts.h"
#include "world/actors/tables/ranged_monsters.h"
#include "world/map/world.h"
#include "world/objects/skill.h"
#include "world/objects/spawn.h"

namespace {

constexpr int kMaxHits = 36;

struct AttackLook {
    HitType type;
    HitLook look;
    int effect;  // Starts on the target.
};

constexpr AttackLook kAttackLooks[] = {
    {kHitPlain, HitLook::Plain, kNoEffect},
    {kHitMulti, HitLook::Plain, kNoEffect},
    {kHitNoFlinch, HitLook::NoFlinch, kNoEffect},
    {kHitMultiNoFlinch, HitLook::NoFlinch, kNoEffect},
    {kHitCritical, HitLook::Critical, kLensBurstEffect},
    {kHitLuckyDodge, HitLook::LuckyDodge, kNoEffect},
};

bool IsMultiHit(HitType type) { return type == kHitMulti || type == kHitMultiNoFlinch; }

}  // namespace

int GetHitCount(HitType type, int hits) {
    return IsMultiHit(type) && hits >= 1 && hits <= kMaxHits ? hits : 1;
}

int GetDamagePerHit(int damage, int hits) {
    // Limits the damage, so that two hits can be added without an overflow.
    constexpr int kMost = 1'000'000'000;
    if (damage == 0) return 0;
    const int one = std::clamp(damage, -kMost, kMost) / hits;
    return one != 0 ? one : damage > 0 ? 1 : -1;
}

int GetDamageSoFar(int damage, int hits, int landed) {
    const int sum = GetDamagePerHit(damage, hits) * landed;
    return damage > 0 ? std::min(sum, damage) : std::max(sum, damage);
}

// ---- The attack animation

int CGameActor::GetAttackFrame() {
    const CActRes* act = GetActRes();
    if (act == nullptr) return 0;
    const int count = act->GetMotionCount(m_curAction);
    for (int motion = 0; motion < count; ++motion)
        if (platform::Lowered(act->GetEventName(act->GetMotion(m_curAction, motion).eventId)) == "atk")
            return motion;
    return std::max(count - 2, 0);
}

void CGameActor::SetAttackMotionTime(int milliseconds) {
    m_motionSpeedFactor = m_attackMotionFactor =
        static_cast<float>(std::min(milliseconds, kUsualAttackMotion)) / kUsualAttackMotion;
}

int CGameActor::GetTimeUntilHit(bool isSkill) const {
    const int time = static_cast<int>(std::max(m_attackFrame, 0.0f) * m_motionDelay * kMotionUnit);
    const auto row = std::ranges::find(kHitDelays, GetJob(), &HitDelay::job);
    return row == std::end(kHitDelays) ? time : time + (isSkill ? row->skill : row->attack);
}

void CGameActor::LaunchMissile(int targetId, float delay) {
    const int job = GetJob();
    if (IsAmong(kShootingJobs, job))
        SpawnArrowEffect(m_pos, targetId, delay, job);
    else if (IsAmong(kGroundStrikeJobs, job))
        SpawnMandraAttack(targetId, delay, job);
}

// Returns the actor or skill unit (a trap or an area on the ground) with this id, and sets `aim` to its
// position. If there is none, returns null, and sets `aim` so that the attacker turns its back to the
// player's character.
CGameActor* CGameActor::FindTarget(int targetId, Vec3& aim) const {
    if (GetActorPos(targetId, aim)) return FindActor(targetId);
    const CWorld* world = GetWorld();
    CSkill* unit = world != nullptr ? world->GetSkillById(targetId) : nullptr;
    if (unit != nullptr) aim = unit->m_pos;
    return unit;
}

void CGameActor::Swing(const HitRecord& hit) {
    // A repeated attack starts with this frame, in which the weapon is raised already.
    constexpr int kRaised = 4;
    if (hit.isOutdated) return DieIfNoHitsPending();
    SetState(kStateAttack);
    m_attackFrame = static_cast<float>(GetAttackFrame());
    RegisterCell();
    m_motionStartTime = timeGetTime();
    m_curMotion = kRaised;
    SetMotionDelay(1);
    UpdateDirAction();
    DieIfNoHitsPending();
}

// ---- Attacks

void CGameActor::ProcessAttack(const AttackRecord& attack) {
    m_targetId = attack.targetId;
    switch (attack.type) {
        case kHitPickUp: SetState(kStatePickUp); return;
        case kHitSitDown:
            MarkHitsAsOutdated();
            SetState(kStateSit);
            return;
        case kHitStandUp: SetState(kStateStand); return;
        default: break;
    }
    const auto row = std::ranges::find(kAttackLooks, attack.type, &AttackLook::type);
    if (row == std::end(kAttackLooks)) return;

    const bool hitsItself = attack.targetId == m_gid;
    Vec3 aim;
    CGameActor* target = FindTarget(attack.targetId, aim);
    if (std::exchange(m_stanceStarted, false)) LaunchEffect(kAutoCounterEffect);
    SetAttackMotionTime(attack.attackMotion);
    if (!hitsItself) SetState(kStateAttack);
    SetRotationToward(aim.x, aim.z);
    if (target == nullptr) return;

    const int job = GetJob();
    HitRecord hit;
    hit.look = row->look;
    hit.due = timeGetTime() + static_cast<std::uint32_t>(GetTimeUntilHit(false));
    hit.attackerId = m_gid;
    hit.knockBack = attack.knockBack;
    hit.firstEffect = row->effect;
    hit.hitsItself = hitsItself;
    if (!hitsItself) hit.secondEffect = FightsByKicks(job) ? kKickStreaksEffect : kHitRingEffect;
    hit.motionFactor = static_cast<float>(attack.damageMotion) / kUsualDamageMotion;
    hit.isBlue = attack.isBlue;
    LaunchHits(*target, attack, hit);
}

// Adds one record for each hit to the target's queue. Each record also holds the damage of all hits so far.
void CGameActor::LaunchHits(CGameActor& target, const AttackRecord& attack, HitRecord hit) {
    const int hits = GetHitCount(attack.type, attack.hits);
    const bool usesSecondHand = attack.secondDamage != 0 && !IsMonsterJob(GetJob());
    const std::uint32_t first = hit.due;
    hit.damage = GetDamagePerHit(attack.damage, hits);
    int total = 0;
    for (int i = 0; i < hits; ++i) {
        total = GetDamageSoFar(attack.damage, hits, i + 1);
        if (i > 0) hit.due = first + static_cast<std::uint32_t>(usesSecondHand ? 100 : 200 * i);
        target.QueueHit(hit, hits > 1 ? total : 0);
    }
    if (!usesSecondHand) return;
    hit.damage = GetDamagePerHit(attack.secondDamage, 1);
    hit.due = first + 350;
    target.QueueHit(hit, hits > 1 ? total + hit.damage : 0);
}
