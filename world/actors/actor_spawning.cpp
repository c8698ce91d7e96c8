// Shows what the server sends about actors that appear, change, die or are revived. Players' characters
// override some of this, because they have equipment.
#include "replay/replay_mgr.h"
#include "session/character/job_kind.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/tables/mounted_jobs.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"
#include "world/actors/npc_jobs.h"
#include "world/higher_layers.h"

namespace {

// Any job that is neither a mercenary's nor a homunculus's counts as an NPC here. `ApplyIdentity`
// asks for this only when the record gives no type and the actor is neither a player's character
// nor a pet.
ObjectType GetTypeOfJob(int job) {
    const JobKind kind = GetJobKind(job);
    return kind == JobKind::Mercenary    ? kTypeMercenary
           : kind == JobKind::Homunculus ? kTypeHomunculus
                                         : kTypeNpc;
}

}  // namespace

ActorState CGameActor::GetStateOfPose(ActorRecord::Pose pose) {
    return pose == ActorRecord::kIsDead ? kStateDead : pose == ActorRecord::kSits ? kStateSit : kStateStand;
}

// A pet is recognised by its type or by `kPetHead`. So a record of unknown type with that head
// still makes the actor a `kTypePet`, unless `m_isPc` is set.
void CGameActor::ApplyIdentity(const ActorRecord& record) {
    const bool isPet = !m_isPc && (record.objectType == kTypePet || record.head == kPetHead);
    m_head = isPet ? kPetHead : record.head;
    m_objectType = record.objectType != kTypeUnknown ? record.objectType
                   : m_isPc                          ? kTypePc
                   : isPet                           ? kTypePet
                                                     : GetTypeOfJob(record.job);
    // Zero keeps the earlier level or font, so a record without them doesn't erase what is already
    // known.
    if (record.level != 0) m_level = record.level;
    if (record.font != 0) m_font = record.font;
}

void CGameActor::ApplyPosition(const ActorRecord& record) {
    PlaceOn(record.cell);
    m_rotation = Dir8ToAngle(record.direction);
    m_xSize = record.xSize;
    m_ySize = record.ySize;
    // `JumpToEndOfMove` can put the actor on `m_destCell`. A destination left over from an earlier
    // walk would move it off this cell.
    m_destCell = record.cell;
}

void CGameActor::AppearStanding(const ActorRecord& record, AppearStyle style) {
    m_gid = record.id;
    ApplyIdentity(record);
    LoadBodyRes(GetDrawnJob(record.job, record.option), record.sex);
    ApplyPosition(record);
    m_moveSpeed = record.speed;
    // The condition isn't live: it began before the actor came into view, so the smoke and the
    // sounds of a beginning body or health state are left out.
    SetEffectState(record.bodyState, record.option, record.healthState, false);
    SetState(GetReplayMgr().IsStopped() ? GetStateOfPose(record.pose) : kStateStand);
    // `SetEffectState` may have put the actor into `kStateHeld`, but the `SetState` above replaced
    // that state. A dead actor stays dead, because `CanChangeToState` refuses the change.
    if (m_bodyState == kBodyAsleep) Sleep(true);
    m_performance = record.performance;
    SetGuild(record.guildId, record.emblemVersion);
    // Starts at alpha 0x44, which is 68. `FadeToStatusColor` adds at most 8 per call, so the actor
    // is opaque after 24 calls.
    if (style == kAppearFadingIn) SetColor(0x44, -1, -1, -1);
    ShowArrivalEffect(style);
}

// Reads `m_option`, so it must run after `SetEffectState`. The flash would give away an invisible
// actor.
void CGameActor::ShowArrivalEffect(AppearStyle style) {
    if (style == kAppearWithLight && (m_option & kOptionInvisible) == 0) LaunchEffect(kArrivalFlashEffect);
}

void CGameActor::UpdateStanding(const ActorRecord& record) {
    ApplyIdentity(record);
    ApplyPosition(record);
    SetEffectState(record.bodyState, record.option, record.healthState, false);
    SetState(kStateStand);
    if (m_bodyState == kBodyAsleep) Sleep(true);
    SetGuild(record.guildId, record.emblemVersion);
}

void CGameActor::UpdateWalking(const ActorRecord& record, bool isNew) {
    m_gid = record.id;
    ApplyIdentity(record);
    LoadBodyRes(GetDrawnJob(record.job, record.option), record.sex);
    // Comes before the walk, because falling asleep changes the state to `kStateHeld` and would
    // otherwise replace the walk.
    SetEffectState(record.bodyState, record.option, record.healthState, false);
    m_performance = record.performance;
    SetGuild(record.guildId, record.emblemVersion);
    ApplyWalk(record, isNew);
}

void CGameActor::ApplyWalk(const ActorRecord& record, bool isNew) {
    m_moveSpeed = record.speed;
    m_pathStartTime = record.startTick;
    // Only a new actor is put at the start of the path. A known one isn't moved there, which would
    // show as a jump.
    if (isNew) PlaceAt(ConvertToWorldSub(record.from));
    if (RequestPath(record.from, record.to, record.speed))
        StartWalk(record.to);
    else if (isNew)
        SetState(kStateStand);
}

// ---- Death

void CGameActor::OnDied() {
    constexpr int kNewIds = 100000;
    // Both companion checks need the id from the server, so they must come before `m_gid` is
    // replaced below.
    if (IsMyHomunculus(m_gid)) {
        g_windowMgr.CloseWindow(kHomunInfoWnd);
        g_windowMgr.CloseWindow(kHomunSkillListWnd);
        g_session.m_homun.order = {};
        g_session.m_homun.isPresent = false;
        g_session.m_homun.hp = 0;
    } else if (IsMyMercenary(m_gid)) {
        g_windowMgr.CloseWindow(kMerInfoWnd);
        g_windowMgr.CloseWindow(kMerSkillListWnd);
        g_session.m_mer = {};
        return;  // The contract has ended, but the mercenary doesn't die.
    }
    const int job = GetJob();
    if (!IsPlayer() && (IsMonsterJob(job) || m_objectType == kTypeMercenary || IsCompanionJob(job)))
        // The server may give the id to a new actor before the dead one has disappeared. So the dead actor
        // gets a new id.
        m_gid = kNewIds - m_gid;
    // The state stays as it is while hits are still queued, and only the flag records the death.
    // Characters with a player's job die at once.
    if (!m_hitQueue.empty() && !IsPlayerJob(GetJob()))
        m_dieAfterHits = true;
    else
        SetState(kStateDead);
}

void CGameActor::Revive() {
    // Must come first, because `SetState` refuses every change while `m_state` is `kStateDead`.
    EndDeadPose();
    m_isBodyStateCurrent = false;
    if (IsPlayer()) GetWorldGame().OnPlayerRevived();
    SetState(kStateStand);
}

void CGameActor::EndDeadPose() {
    m_state = kStateStand;
    m_altDepthSlope = false;
    m_collectPickBox = true;
}
