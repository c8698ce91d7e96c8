// The states of an actor: how each begins, and what the actor does in it in each tick.
#include <algorithm>
#include <cstdlib>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "render/texts/korean_service.h"
#include "session/character/job_kind.h"
#include "session/character/job_rules.h"
#include "session/companions/companions.h"
#include "session/companions/pet_tables.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/corpse.h"
#include "world/actors/game_actor.h"
#include "world/actors/tables/state_motions.h"
#include "world/objects/spawn.h"
#include "world/paths/walk_targets.h"
#include "world/skills/poses.h"

// ---- Actions of the sprite

int CGameActor::GetPersonAction(ActorState state) const {
    if (state == kStateStance && UsesAltAttackMotion(GetJob(), m_sex, GetWeaponId()))
        return kPersonStrikesAlternate;
    if (state == kKick && GetJob() == kSoulLinker) return kPersonStrikesAlternate;
    for (const ActionOfStates& row : kActionsOfStates)
        if (std::ranges::find(row.states, state) != row.states.end()) return row.action;
    return kPersonStands;
}

// Returns the action (animation) with which a monster's sprite shows the state. States without an action of
// their own are shown as an attack.
int CGameActor::GetMonsterAction(ActorState state) {
    switch (state) {
        case kStateStand: return kMonsterStands;
        case kStateWalk: return kMonsterWalks;
        case kStateDead: return kMonsterIsDead;
        case kStateHit: return kMonsterIsHit;
        default: return kMonsterStrikes;
    }
}

// ---- Changing the state

// Returns whether the actor can change to this state. An actor that plays dead can only die.
bool CGameActor::CanChangeToState(ActorState state) const {
    return m_state != kStateDead && state != kStateUnchanged && (!m_stateLocked || state == kStateDead);
}

// Ends a slide, or a walk with which the actor catches up with the server. Puts the actor at the destination,
// because the server already has it there.
void CGameActor::JumpToEndOfMove(ActorState next) {
    if (m_state == kStateHit) PlaceAt(m_knockDest);
    if (IsCatchingUp() && next != kStateWalk && next != kStateHit) PlaceOn(m_destCell);
}

// Starts the pose for using the skill. Some skills don't interrupt a walk. If the actor uses such a skill
// while it isn't walking, it takes the usual pose.
void CGameActor::StartSkillUsePose(int skillId) {
    const ActorState state = GetSkillUsePose(skillId).state;
    SetState(state == kStateWalk && m_state != kStateWalk ? kStateUseSkill : state);
}

void CGameActor::SetState(ActorState state) {
    if (IsMyHomunculus(m_gid)) g_session.m_homun.command = 0;
    if (!CanChangeToState(state)) return;
    JumpToEndOfMove(state);
    if (state == kStateHit && HasSpecialMotion()) return;
    if (state == kStateUseSkill && m_state == kStateSit) return;

    BeginState(state, GetSpriteJob() < 1 ? GetPersonAction(state) : GetMonsterAction(state));
    UpdateDirAction();
    if (m_state == kStateStand || m_state == kStateSit) m_prevState = m_state;
    m_state = state;
    m_motionStartTime = timeGetTime();
}

void CGameActor::BeginState(ActorState state, int action) {
    if (state != kStateWalk && state != kStateDead) RegisterCell();
    switch (state) {
        case kStateStand:
            SetAction(action, kMotionLoop);
            // Only operators of the Korean edition are animated while they stand.
            if (!IsSpecialIdKorea(static_cast<std::uint32_t>(m_gid))) m_motionFinished = true;
            break;
        case kStateWalk:
            if (!m_dashing) SetAction(action, kMotionLoop);
            UnregisterCell();
            break;
        case kStateDead: BeginDeath(action); break;
        case kStateHit:
            if (CGameActor* target = FindActor(m_targetId)) target->EndTargetEffect();
            SetAction(action, kMotionOnce);
            break;
        case kStatePickUp: m_stanceStarted = false; [[fallthrough]];
        case kStateReady:
        case kStateGesture:
        case kStateArchbishop: SetAction(action, kMotionOnce); break;
        case kStateAttack:
        case kStateAttack2:
        case kStateUseSkill: BeginAttack(action); break;
        case kStateStance: BeginStance(); break;
        default: PlayStateMotion(state, action); break;
    }
}

void CGameActor::BeginDeath(int action) {
    StopSpecialMotion();
    m_stateLocked = false;
    if (m_bodyState == kBodyFrozen) {
        Marks().Hide(kSlotFreeze);
        Marks().Show(OneShotMark::BreakingIce);
    }
    m_altDepthSlope = true;
    SetAction(action, kMotionOnce);
}

void CGameActor::BeginAttack(int action) {
    constexpr int kArcherGuard = 1285;
    SetAction(action, kMotionOnce);
    TurnToActor(m_targetId);
    if (GetJob() == kArcherGuard) LaunchMissile(m_targetId, 28);
    m_attackFrame = static_cast<float>(GetAttackFrame());
}

void CGameActor::BeginStance() {
    SetAction(IsPlayerJob(GetJob()) ? GetPersonAction(kStateStance) : GetMonsterAction(kStateStance),
              kMotionOnce);
    m_motionFrozen = true;
}

void CGameActor::PlayStateMotion(ActorState state, int action) {
    const int kind = state == kKick && GetJob() == kSoulLinker ? kSoulLinkersKick : state;
    const auto rows = std::ranges::equal_range(kStateMotions, kind, {}, &StateMotion::state);
    if (rows.empty()) return;
    const StateMotion& row = rows[std::rand() % rows.size()];
    if (row.action != 0) action = row.action;
    SetMotionStepPeriod(row.ticksPerStep);
    const auto& motions = row.motions;
    if (row.isSequence) {
        std::array<MotionStep, 5> steps;
        std::ranges::transform(motions, steps.begin(),
                               [=](int motion) { return MotionStep{action, motion}; });
        if (row.lastAction != 0) steps.back().action = row.lastAction;
        PlayMotionSequence(steps, true, row.milliseconds, row.loops);
    } else if (motions[2] == kPingPong) {
        PlaySpecialMotion(action, motions[0], motions[1], 0, 0, true, row.milliseconds, row.loops);
    } else {
        PlaySpecialMotion(action, motions[0], motions[1], action, motions[2], true, row.milliseconds,
                          row.loops);
    }
    for (const StateEffect& effect : kStateEffects) {
        if (effect.state != state) continue;
        if (effect.isCleared) StopAllInstances(effect.effect);
        if (effect.isStarted) LaunchEffect(effect.effect);
    }
}

// ---- A tick

bool CGameActor::ProcessState() {
    const std::uint32_t now = timeGetTime();
    if (m_freezeEndTime != 0 && IsTimeReached(m_freezeEndTime, now)) {
        m_freezeEndTime = 0;
        m_motionFrozen = IsImmobilized();
    }
    if (!ProcessFadeOut()) return false;
    const std::uint32_t tick = g_session.m_serverClock.Now();
    const Vec3 before = m_pos;
    if (!StepState(tick)) return false;
    m_lastProcessTime = now;
    m_lastServerTick = tick;
    if (m_pos != before) SnapToGround();
    return true;
}

bool CGameActor::StepState(std::uint32_t serverTick) {
    switch (m_state) {
        case kStateStand: StepStand(); break;
        case kStateWalk: StepWalk(serverTick); break;
        case kStateDead: return StepDead();
        case kStateHit: StepSlide(); break;
        case kStatePickUp:
        case kStateUseSkill:
        case kStateReady:
        case kStateArchbishop: m_stanceStarted = false; [[fallthrough]];
        case kStateAttack:
        case kStateAttack2:
        case kStateGesture: StepOneShotMotion(); break;
        case kStateCast: StepCast(); break;
        case kStateHeld:
            m_stanceStarted = false;
            ProcessMotion();
            break;
        case kStateStance: StepStance(); break;
        default:
            if (m_state >= kStateSpecial) StepSkillMotion();
    }
    return true;
}

void CGameActor::StepOneShotMotion() {
    ProcessMotion();
    if (m_motionFinished) SetState(kStateStand);
}

void CGameActor::StepStand() {
    if (m_motionType == kMotionOnce && m_motionFinished)
        SetState(kStateStand);
    else if (m_idleSince != 0 && IsPet() && IsMyPet(m_gid))
        LetIdlePetTalk();
    ProcessMotion();
}

// Sometimes lets the player's pet say something when it has stood for a while. This is decided once each time
// the pet stops.
void CGameActor::LetIdlePetTalk() {
    constexpr int kIdleTime = 3000, kPercent = 25;
    if (MillisecondsBetween(m_idleSince, timeGetTime()) <= kIdleTime) return;
    m_idleSince = 0;
    if (std::rand() % 100 >= kPercent) return;
    const PetInfo& pet = g_session.m_pet;
    const int hunger = GetPetHungerGrade(pet.hunger);
    const int intimacy = GetPetIntimacyGrade(pet.intimacy);
    Ask(kModePetReaction, MakePetTalkKey(pet.job, kPetIsIdle, hunger));
    Ask(kModePetReaction, GetPetEmotion(hunger, intimacy, kPetIsIdle));
}

bool CGameActor::StepDead() {
    StopSpecialMotion();
    m_motionFrozen = false;
    m_stanceStarted = false;
    ProcessMotion();
    if (!m_motionFinished || !m_hitQueue.empty()) return true;
    g_actorCells.Release(this);
    if (!LeavesCorpse()) return true;  // Characters lie there until the server removes them.
    LeaveCorpse();
    return false;
}

bool CGameActor::LeavesCorpse() const {
    if (IsPlayer()) return false;  // The player's own character never leaves a corpse, whatever its job is.
    const JobKind kind = GetJobKind(GetJob());
    return (kind != JobKind::Person && kind != JobKind::Unknown) || m_objectType == kTypeMercenary;
}

void CGameActor::LeaveCorpse() { SpawnCorpse(*this); }

// Slides to where a hit has knocked the actor.
void CGameActor::StepSlide() {
    constexpr int kSlideTime = 200;
    m_stanceStarted = false;
    ProcessMotion();
    const std::uint32_t now = timeGetTime();
    const int elapsed = MillisecondsBetween(m_lastProcessTime, now);
    const int left = kSlideTime - std::max(MillisecondsBetween(m_motionStartTime, m_lastProcessTime), 0);
    if (MillisecondsBetween(m_motionStartTime, now) < kSlideTime && elapsed > 0) {
        const float part = std::min(static_cast<float>(elapsed) / static_cast<float>(left), 1.0f);
        m_pos.x += (m_knockDest.x - m_pos.x) * part;
        m_pos.z += (m_knockDest.z - m_pos.z) * part;
    }
    // `SetState` also puts the actor at the end of the slide.
    if (m_motionFinished) SetState(kStateStand);
}

void CGameActor::StepCast() {
    // The interval at which the caster turns to its target, in units of 24 ms.
    constexpr int kLooksEvery = 34;
    m_stanceStarted = false;
    ProcessMotion();
    if (m_targetId != 0 && static_cast<int>(GetMotionTime()) % kLooksEvery == 0) TurnToActor(m_targetId);
}

void CGameActor::StepStance() {
    if (!m_stanceStarted) {
        m_stanceStarted = true;
        BeginStance();
    }
    if (Windows().IsCastOver()) {
        m_stanceStarted = false;
        SetState(kStateStand);
        Windows().HideCastBar();
    }
    ProcessMotion();
}

// The motion of a skill ends after its time, or when the cast is over. Songs and dances go on until the actor
// does something else. Until then the actor is in `kStateStand`, so it is free to act.
void CGameActor::StepSkillMotion() {
    m_stanceStarted = false;
    ProcessMotion();
    if (Windows().IsCastBarShown()) return;
    if (!HasSpecialMotion())
        SetState(kStateStand);
    else if (m_special.loops)
        m_state = kStateStand;
}

// ---- Colours and fading out

// Ends the flash after a hit, and fades the actor's colour back to the colour for its condition.
void CGameActor::FadeToStatusColor() {
    constexpr int kFlashTime = 100;  // In milliseconds.
    if (m_useFixedColor && MillisecondsBetween(m_lastHitTime, timeGetTime()) > kFlashTime) {
        m_useFixedColor = false;
        m_fixedColor = kNoFixedColor;
    }
    constexpr int kStep = 8;
    const std::uint32_t rest = 0xff000000 | GetStatusColor();
    for (int shift = 0; shift < 32 && m_color != rest; shift += 8) {
        const int now = static_cast<int>(m_color >> shift & 0xff);
        const int way = static_cast<int>(rest >> shift & 0xff) - now;
        m_color += static_cast<std::uint32_t>(std::clamp(way, -kStep, kStep)) << shift;
    }
}

static constexpr int kFadeOutTime = 510;  // In milliseconds.

void CGameActor::StartFadeOut() {
    m_gid = -1;  // The server may give the id to another actor.
    g_actorCells.Release(this);
    m_auraShown = false;
    m_shadowOn = false;
    m_fadeEndTime = std::max(timeGetTime() + kFadeOutTime, 1u);
}

bool CGameActor::ProcessFadeOut() {
    if (m_fadeEndTime == 0) return true;
    const int left = MillisecondsBetween(timeGetTime(), m_fadeEndTime);
    if (left <= 0) return false;
    SetColor(GetFadingAlpha(static_cast<float>(left), kFadeOutTime), -1, -1, -1);
    return true;
}

void CGameActor::UpdateFrozenByBodyState() {
    if (IsImmobilized()) m_motionFrozen = true;
}
