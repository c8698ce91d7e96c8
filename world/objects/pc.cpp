// A player's character: how it appears, what it is told, and its tick.
#include "world/objects/pc.h"

#include <algorithm>
#include <string_view>

#include "core/act_res.h"
#include "core/imf_res.h"
#include "core/palette_res.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "session/session.h"
#include "world/objects/msg_effect.h"
#include "world/objects/spawn.h"
#include "world/space/moments.h"

CPc::CPc() { m_isPc = true; }

CPc::~CPc() = default;

// ---- Messages

void CPc::SendMsg(CGameObject* sender, int message, std::intptr_t p1, std::intptr_t p2, std::intptr_t p3,
                  std::intptr_t p4) {
    // A case that returns keeps the message from CGameActor; whatever breaks out of the switch is
    // passed on to it at the end. For the appear, update and walk messages p1 is the address of an
    // ActorRecord, which has to stay valid during the call.
    switch (message) {
        case kActorUpdateStanding:
        case kActorUpdateStandingEx:
        case kActorAppearStanding:
        case kActorAppearStandingEx:
            Appear(*ArgPtr<const ActorRecord>(p1), message, static_cast<int>(p2));
            return;
        case kActorUpdateWalking:
        case kActorUpdateWalkingEx:
        case kActorAppearWalking:
        case kActorAppearWalkingEx: Walk(*ArgPtr<const ActorRecord>(p1), message); return;
        case kActorMount:
        case kActorDismount:
        case kActorDressAnew: DressAnew(); return;
        case kActorTurnHead:
            // Here the head direction is also the number of the picture, which holds only while
            // standing or sitting; in other states the whole message is dropped. A p1 of 5 becomes
            // 2.
            if (m_state == kStateStand || m_state == kStateSit)
                m_curMotion = m_headDir = std::clamp(static_cast<int>(p1), 0, 2);
            return;
        case kActorShowHp: ShowHp(static_cast<int>(p1), static_cast<int>(p2)); return;
        case kActorHideHp: HideHp(); return;
        case kActorRank:
            m_rankedCount = static_cast<int>(p1);
            m_rank = static_cast<int>(p2);
            return;
        case kMarkAnimate: return;
        case kActorAttachedEnded:
            // Forgets a marker that has ended, so that UpdateJobMarker doesn't send to it later.
            // CGameActor gets this message as well, hence the break.
            if (sender == m_jobMarker) m_jobMarker = nullptr;
            break;
        default: break;
    }
    CGameActor::SendMsg(sender, message, p1, p2, p3, p4);
}

void CPc::Appear(const ActorRecord& record, int message, int style) {
    const bool isNew = message == kActorAppearStanding || message == kActorAppearStandingEx;
    // An update leaves the id and the speed as they are; only the two appear messages set them.
    if (isNew) {
        m_gid = record.id;
        m_moveSpeed = record.speed;
    }
    TakeIdentity(record);
    TakePlace(record);
    m_headDir = std::clamp(record.headDirection, 0, 2);
    DressBy(record, message == kActorAppearStandingEx || message == kActorUpdateStandingEx);
    TakeCondition(record);
    if (isNew) {
        ShowArrival(style);
        MarkPartyMember(record.id);
    }
    // Comes last, so that the new state begins with the look, place and condition of this record
    // already set.
    SetState(StateOfPose(record.pose));
}

void CPc::Walk(const ActorRecord& record, int message) {
    m_gid = record.id;
    m_headDir = 0;
    TakeIdentity(record);
    DressBy(record, message == kActorAppearWalkingEx || message == kActorUpdateWalkingEx);
    TakeCondition(record);
    WalkBy(record, message == kActorAppearWalking || message == kActorAppearWalkingEx);
    MarkPartyMember(record.id);
}

void CPc::TakeCondition(const ActorRecord& record) {
    SetEffectState(record.bodyState, record.option, record.healthState, false);
    m_performance = record.performance;
    TakeGuild(record);
    SetHonorVirtue(record.honour, record.virtue);
}

void CPc::SetHonor(int honour) {
    constexpr int kShameEmotion = 34;
    // Below 0 shows emotion 34, and 0 or more hides it. Both go through the character's own
    // SendMsg, whose switch leaves them to CGameActor.
    if (honour < 0)
        SendMsg(this, kActorEmotion, kShameEmotion);
    else
        SendMsg(this, kActorHideEmotion);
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
    ProcessChatBalloon();
    PlaceHp();
    FadeColors();
    // The result is held back until EndTick has run, so that the last tick, too, plays its sounds
    // and updates the marker.
    const bool isAlive = ProcessState();
    EndTick();
    return isAlive;
}

void CPc::EndTick() {
    ProcessActSound();
    ProcessTrailSound();
    UpdateJobMarker();
}

// The blade's own sound, once for each picture of it.
void CPc::ProcessTrailSound() {
    if (m_curAction == m_trailAction && m_curMotion == m_trailMotion) return;
    // Remembered before the checks below, so that a picture that passes while the trail is stowed
    // or the body is hidden doesn't sound later.
    m_trailAction = m_curAction;
    m_trailMotion = m_curMotion;
    const CActRes* act = m_layers[kLayerTrail].act;
    if (act == nullptr || IsStowed(kLayerTrail) || !m_bodyVisible) return;
    const int event = act->GetMotion(m_curAction, m_curMotion).eventId;
    if (event == -1) return;
    const char* name = act->GetEventName(event);
    if (std::string_view(name).find(".wav") != std::string_view::npos) PlaySoundHere(name);
}

// Over one that is drawn as another job, as long as it can be seen.
void CPc::UpdateJobMarker() {
    constexpr int kMarker = 44;
    const bool isShown = GetSpriteJob() > 0 && (m_option & kOptionUnseen) == 0;
    // Acts only when the wish and the marker disagree, so a marker that ended while it is still
    // wanted is created again in the next tick.
    if (isShown && m_jobMarker == nullptr) {
        m_jobMarker = CreateSpriteEffect(kMarker, m_pos, m_gid);
        Attach(m_jobMarker);
    } else if (!isShown && m_jobMarker != nullptr) {
        // The pointer is emptied before the message goes out, so that an answer during the call
        // finds no marker left to clear.
        std::exchange(m_jobMarker, nullptr)->SendMsg(this, kActorDetach);
    }
}
