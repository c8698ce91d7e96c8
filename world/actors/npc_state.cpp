// How monsters, pets and companions are animated in their states. NPCs only stand.
#include <cstdlib>

#include "platform/clock.h"
#include "session/companions/companions.h"
#include "session/companions/pet_tables.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/actions.h"
#include "world/actors/npc.h"
#include "world/actors/npc_jobs.h"

void CNpc::SetState(ActorState state) {
    // A dead actor stays dead, even if another hit lands.
    if (state == kStateUnchanged || m_state == kStateDead) return;
    const int job = GetJob();
    if (job == kPortalJob) {
        UpdatePortalLight();
    } else if (job == kEffectSourceJob) {
        constexpr float kStep = 5;
        SnapToGround();
        m_pos.y -= static_cast<float>(m_ySize) * kStep;
    } else if (!LooksLikeNpc(job) || job == kLivelyNpcJob) {
        JumpToEndOfMove(state);
        if (!BeginMonsterState(state)) return;
    } else if (!HasNoSprite(job)) {
        SetAction(kMonsterStands);
        RegisterCell();
    }
    UpdateDirAction();
    m_state = state;
    m_motionStartTime = timeGetTime();
}

bool CNpc::BeginMonsterState(ActorState state) {
    const bool isMercenary = IsMercenaryJob(GetJob());
    switch (state) {
        case kStateStand: StartStanding(); break;
        case kStateWalk:
            SetAction(kMonsterWalks);
            UnregisterCell();
            break;
        case kStateAttack: StartAttack(); break;
        case kStateDead: StartDying(); break;
        case kStateHit: return StartFlinch();
        case kStateUseSkill:
            if (isMercenary)
                SetAction(kPersonCasts, kMotionOnce);
            else if (m_objectType == kTypeHomunculus || m_objectType == kTypeCompanion)
                SetAction(kMonsterTrick1, kMotionOnce);
            else if (m_objectType == kTypeMercenary)
                SetAction(kMonsterStrikes, kMotionOnce);
            else
                return StopWalking();
            break;
        case kStateHeld:
            BreakIce();
            m_altDepthSlope = false;
            SetAction(kMonsterStands, kMotionOnce);
            m_motionFinished = m_motionFrozen = true;
            break;
        case kStateCast:
        case kStateStance: StopWalking(); break;
        default: return StopWalking();
    }
    return true;
}

// Makes an actor that walks or casts stand still. Called for states in which the actor has no animation.
// Always returns false, so that `BeginMonsterState` can return the result: false means there that the state
// doesn't change.
bool CNpc::StopWalking() {
    if (m_state == kStateWalk || m_state == kStateCast) SetState(kStateStand);
    return false;
}

void CNpc::StartStanding() {
    m_altDepthSlope = false;
    m_collectPickBox = true;
    if (m_performance != 0) {
        PlayPetTrick();
    } else {
        SetAction(kMonsterStands);
        if (m_state != kStateStand) m_idleSince = timeGetTime();
        // A companion that stands has reached the cell to which the player sent it, so the mark there
        // disappears.
        if (IsMyHomunculus(m_gid)) g_session.m_homun.order.hasMove = false;
        if (IsMyMercenary(m_gid)) g_session.m_mer.order.hasMove = false;
    }
    RegisterCell();
}

// Plays a pet's trick. The player's own pet also says something.
void CNpc::PlayPetTrick() {
    constexpr struct {
        int action;
        PetEvent event;
    } kTricks[] = {{kMonsterTrick1, kPetTrick1},
                   {kMonsterTrick2, kPetTrick2},
                   {kMonsterTrick3, kPetTrick3},
                   {kMonsterTrick4, kPetTrick4}};
    const bool isKnown = m_performance >= 1 && m_performance <= 4;
    const auto& trick = kTricks[isKnown ? m_performance - 1 : 0];
    SetAction(trick.action, kMotionOnce);
    m_performance = 0;
    if (!IsMyPet(m_gid)) return;
    const int hunger = GetPetHungerGrade(g_session.m_pet.hunger);
    Ask(kModePetReaction, isKnown ? MakePetTalkKey(GetJob(), trick.event, hunger) : 0);
}

void CNpc::StartAttack() {
    constexpr int kOneWayJob = kLastHomunculus;
    const int job = GetJob();
    int action = IsMercenaryJob(job) ? int{kPersonStrikes} : int{kMonsterStrikes};
    if (m_objectType == kTypeHomunculus && job != kOneWayJob && std::rand() % 2 == 0) action = kMonsterTrick2;
    SetAction(action, kMotionOnce);
    m_attackFrame = static_cast<float>(GetAttackFrame());
    RegisterCell();
    LaunchMissile(m_targetId, m_motionDelay * m_attackFrame);
}

void CNpc::StartDying() {
    StopSpecialMotion();
    BreakIce();
    m_altDepthSlope = true;
    m_collectPickBox = false;
    SetAction(IsMercenaryJob(GetJob()) ? int{kPersonIsDead} : int{kMonsterIsDead}, kMotionOnce);
    UnregisterCell();
}

// Returns false if the actor is busy. The hit isn't visible then.
bool CNpc::StartFlinch() {
    if (HasSpecialMotion()) return false;
    if (IsMercenaryJob(GetJob())) {
        SetAction(kPersonIsHit, kMotionOnce);
        return true;
    }
    if (m_curAction >= kMonsterTrick1) {
        ProcessMotion();
        return false;
    }
    SetAction(kMonsterIsHit, kMotionOnce);
    RegisterCell();
    return true;
}

void CNpc::BreakIce() {
    if (m_bodyState != kBodyFrozen) return;
    Marks().Hide(kSlotFreeze);
    Marks().Show(OneShotMark::BreakingIce);
}
