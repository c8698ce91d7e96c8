// Where characters behave differently from monsters: they stay ready after a fight, turn their heads, and
// have two ways to attack.
#include <algorithm>
#include <cstdlib>

#include "core/is_among.h"
#include "platform/clock.h"
#include "session/character/job_kind.h"
#include "session/character/job_rules.h"
#include "session/character/jobs.h"
#include "session/character/weapon_class.h"
#include "session/session.h"
#include "world/actors/actions.h"
#include "world/actors/pc.h"
#include "world/higher_layers.h"
#include "world/objects/spawn.h"
#include "world/view/view.h"

namespace {

// Puts characters into their states and chooses the motion that shows each of them. `SetState`
// rejects changes that aren't allowed, lets a helper or the base class prepare the motion, and
// then records the direction, the last resting state and the start time. `GetStateAction` supplies
// the action numbers. Attacks and skills also set `m_attackFrame`, the moment of the motion at
// which the hit lands, which depends on job, sex and weapon.
bool HoldsCastPose(int job) {
    return IsAmong({kClown, kGypsy, kPaladin, kRoyalGuard, kRebornRoyalGuard}, job);
}

int GetSkillAction(int job, int sex) {
    if (IsMonkJob(job)) return sex == 1 ? kPersonCasts : kPersonIsReady;
    if (IsAmong({kBard, kDancer, kCrusader, kBabyBard, kBabyDancer, kBabyCrusader, kGunslinger}, job) ||
        FightsByKicks(job))
        return kPersonIsReady;
    return kPersonCasts;
}

}  // namespace

int CPc::GetStateAction(ActorState state) const {
    // A character with a sprite job is animated like a monster, so the actions of persons below
    // don't apply to it.
    if (GetSpriteJob() > 0) return GetMonsterAction(state);
    switch (state) {
        case kStateStand: return kPersonIsReady;
        case kStateSit: return kPersonSits;
        case kStateCast: return kPersonCasts;
        case kStateUseSkill: return GetSkillAction(GetJob(), m_sex);
        // Walks and attacks end up here too, but `SetState` doesn't use the action for them.
        default: return 0;
    }
}

void CPc::SetState(ActorState state) {
    if (!CanChangeToState(state)) return;
    if (state == kStateUseSkill && m_state == kStateSit) return;
    // Kept now, because the calls below may change `m_state`, while `StartStanding` and the end of
    // this method need the old one.
    const ActorState before = m_state;
    JumpToEndOfMove(state);
    const int action = GetStateAction(state);
    switch (state) {
        case kStateStand: StartStanding(before); break;
        case kStateWalk:
            m_stanceStarted = false;
            m_headDir = 0;
            CGameActor::SetState(state);
            break;
        case kStateAttack:
        case kStateAttack2: StartAttack(state); break;
        case kStateSit:
            RegisterCell();
            SetAction(action, kMotionOnce);
            // The motion counts as finished from the start. Its number stands for the direction of
            // the head, not for a moment in time.
            m_motionFinished = true;
            m_curMotion = m_headDir;
            break;
        case kStateUseSkill: StartSkillMotion(action); break;
        case kStateCast:
            RegisterCell();
            SetAction(action, kMotionOnce);
            m_motionFinished = true;
            break;
        // Returns early, so the base class alone handles these states and nothing below is
        // recorded for them.
        default: CGameActor::SetState(state); return;
    }
    UpdateDirAction();
    // Only resting states are remembered. After standing, attacking and walking, this is still
    // `kStateStand`.
    if (before == kStateStand || before == kStateSit) m_prevState = before;
    // Stores the requested state, even if `StartAttack` has passed the other attack state to the
    // base class. `StartStanding` later compares this value to decide on the ready pose.
    m_state = state;
    m_motionStartTime = timeGetTime();
}

void CPc::StartStanding(ActorState before) {
    constexpr float kFarthest = 400;
    CGameActor::SetState(kStateStand);
    if (IsPlayer()) {
        GetWorldGame().ClearPendingItemUse();
        CView* view = GetView();
        if (view != nullptr && GetJob() == kStarGladiator && view->m_distance > kFarthest) {
            view->m_distance = kFarthest;
            // Without this, the camera could move away again toward a farther target. A nearer
            // target is kept: 500 with a target of 300 becomes 400 with 300.
            view->m_targetDistance = std::min(view->m_targetDistance, kFarthest);
        }
    }
    m_curMotion = m_headDir;
    const bool isReady = before == kStateHit || before == kStateAttack || before == kStateCast;
    // Has to follow the call of the base class, because it replaces the usual standing action.
    if (isReady || m_performance != 0) SetAction(GetStateAction(kStateStand), kMotionLoop);
}

void CPc::StartAttack(ActorState state) {
    m_stanceStarted = false;
    const int job = GetJob();
    bool isSecondWay = UsesAltAttackMotion(job, m_sex, m_weapon);
    // For these jobs chance decides instead of the weapon: 7 of 10 attacks use the second way.
    if (state == kStateAttack && FightsByKicks(job)) isSecondWay = std::rand() % 10 < 7;
    CGameActor::SetState(isSecondWay ? kStateAttack2 : kStateAttack);
    m_attackFrame = GetAttackMotionFactor(job, m_sex, m_weapon, isSecondWay ? 1 : 0);

    const bool shoots =
        state == kStateAttack ? GetWeaponClass() == kBows : m_weapon == kInstruments || m_weapon == kWhips;
    if (!shoots) return;
    // How long the arrow flies before the hit lands, in units of 24 ms.
    constexpr float kArrowFlightTime = 8;
    SpawnArrowEffect(m_pos, m_targetId, m_attackFrame * m_motionDelay, 0);
    // The frame counts steps of the motion, so the flight time is divided by the length of a step.
    // With frame 6 and a delay of 4, the hit moves to frame 8. The arrow is spawned first, because
    // its start must not include the flight.
    m_attackFrame += kArrowFlightTime / m_motionDelay;
}

void CPc::StartSkillMotion(int action) {
    constexpr int kHeldFor = 400, kAimedFor = 1000;  // In milliseconds.
    const int job = GetJob();
    SetAction(action, kMotionOnce);
    SetMotionStepPeriod(4);
    // For these jobs the held cast pose replaces the action set above. Other jobs keep that
    // action.
    if (HoldsCastPose(job) || (IsMonkJob(job) && m_sex == 1))
        PlayAndHold(kPersonCasts, 0, 0, kHeldFor);
    else if (job == kNinja)
        PlayAndHold(kPersonCasts, 2, 5, kAimedFor);
    else if (job == kGunslinger)
        PlayAndHold(kPersonCasts, 0, 3, kAimedFor);
    m_attackFrame = 6;
}

bool CPc::ProcessState() {
    if (!CGameActor::ProcessState()) return false;
    if (m_state == kStateSit) ProcessMotion();  // Turns the sprite when the camera turns.
    return true;
}

void CPc::SetAttackMotionTime(int milliseconds) {
    // Without a bow the factor is at most 1, so a longer time doesn't slow the motion down. With a
    // bow, twice the usual time gives 2.
    if (GetWeaponClass() != kBows) milliseconds = std::min(milliseconds, kUsualAttackMotion);
    // Both values are integers. Without the cast, half the usual time would give 0 instead of 0.5.
    m_motionSpeedFactor = static_cast<float>(milliseconds) / kUsualAttackMotion;
}
