// A player's character: how it appears, and what it does in each tick.
#include "world/actors/pc.h"

#include <algorithm>
#include <string_view>

#include "core/act_res.h"

// Copies the server's records into a character's fields and layers, and runs its tick. A record
// for a standing character goes through `ApplyStanding`, and its pose then sets the state. One for
// a walking character goes through `ApplyWalk` instead. In a tick, sounds and marks come after the
// state, since they depend on the current frame.
CPc::CPc() { m_isPc = true; }

CPc::~CPc() = default;

// ---- Data from the server

void CPc::ApplyStanding(const ActorRecord& record) {
    ApplyIdentity(record);
    ApplyPosition(record);
    m_headDir = std::clamp(record.headDirection, 0, 2);
    ApplyAppearance(record);
    ApplyStatusAndGuild(record);
}

void CPc::AppearStanding(const ActorRecord& record, AppearStyle style) {
    // `SetLayer` reads `m_gid` to choose the sprites of operators, so the id is set before
    // `ApplyStanding` loads the layers.
    m_gid = record.id;
    m_moveSpeed = record.speed;
    ApplyStanding(record);
    ShowArrivalEffect(style);
    MarkPartyMember(record.id);
    SetState(GetStateOfPose(record.pose));
    if (m_bodyState == kBodyAsleep) Sleep(true);
}

void CPc::UpdateStanding(const ActorRecord& record) {
    ApplyStanding(record);
    SetState(GetStateOfPose(record.pose));
    if (m_bodyState == kBodyAsleep) Sleep(true);
}

void CPc::UpdateWalking(const ActorRecord& record, bool isNew) {
    m_gid = record.id;
    m_headDir = 0;
    ApplyIdentity(record);
    ApplyAppearance(record);
    ApplyStatusAndGuild(record);
    ApplyWalk(record, isNew);
    MarkPartyMember(record.id);
}

void CPc::TurnHead(int side) {
    // In these two states the frame number is also the head's direction: a `side` of 5 is clamped
    // to 2 and selects frame 2.
    if (m_state == kStateStand || m_state == kStateSit) m_curMotion = m_headDir = std::clamp(side, 0, 2);
}

void CPc::ApplyStatusAndGuild(const ActorRecord& record) {
    SetEffectState(record.bodyState, record.option, record.healthState, false);
    m_performance = record.performance;
    SetGuild(record.guildId, record.emblemVersion);
    SetHonorVirtue(record.honour, record.virtue);
}

void CPc::SetHonor(int honour) {
    Marks().UpdateHonourMark(honour);
    m_honor = honour;
}

void CPc::SetHonorVirtue(int honour, int virtue) {
    SetHonor(honour);
    m_virtue = virtue;
}

// ---- A tick

bool CPc::OnProcess() {
    LeaveFootprints();
    ProcessEffectTimers();
    ProcessCombatLog();
    Windows().Process();
    FadeToStatusColor();
    // The result is kept until the end, so sounds and marks are updated even when it is false.
    const bool isAlive = ProcessState();
    ProcessSoundsAndMarks();
    return isAlive;
}

void CPc::ProcessSoundsAndMarks() {
    ProcessActSound();
    ProcessTrailSound();
    Marks().Set(kSlotSpriteJob, GetSpriteJob() > 0 && (m_option & kOptionUnseen) == 0);
}

// Plays the sound of the weapon's trail, once for each frame of its animation.
void CPc::ProcessTrailSound() {
    if (m_curAction == m_trailAction && m_curMotion == m_trailMotion) return;
    // Stored before the checks below, so a frame whose trail is hidden counts as done and stays
    // silent even if the trail appears during it.
    m_trailAction = m_curAction;
    m_trailMotion = m_curMotion;
    const CActRes* act = m_layers[kLayerTrail].act;
    if (act == nullptr || IsHiddenWeaponLayer(kLayerTrail) || !m_bodyVisible) return;
    const int event = act->GetMotion(m_curAction, m_curMotion).eventId;
    if (event == -1) return;
    const char* name = act->GetEventName(event);
    // Events whose names don't contain ".wav" are ignored here.
    if (std::string_view(name).find(".wav") != std::string_view::npos) PlaySoundHere(name);
}
