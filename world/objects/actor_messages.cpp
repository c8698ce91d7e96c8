// What each message to an actor leads to.
#include "session/companions.h"
#include "session/job_kind.h"
#include "session/session.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "world/effects/effect_mgr.h"
#include "world/neighbours.h"
#include "world/objects/game_actor.h"

// Leads each message to the method that carries it out. SendMsg asks six handlers in turn; the
// first that returns true ends the search, and a message that none of them takes goes on to
// CAbleToMakeEffect. The end of an attached mark is dealt with beforehand, because the handlers
// aren't given the sender. The arguments are plain numbers or addresses depending on the message,
// so each handler may read them only once it knows the number. The short methods at the end do the
// walking, vanishing and reviving.
void CGameActor::SendMsg(CGameObject* sender, int message, std::intptr_t p1, std::intptr_t p2,
                         std::intptr_t p3, std::intptr_t p4) {
    if (message == kActorAttachedEnded) {
        OnAttachedEnded(sender);
        return;
    }
    const bool isKnown = OnMoveMessage(message, p1, p2, p3, p4) || OnFightMessage(message, p1, p2, p3) ||
                         OnMarkMessage(message) || OnSignMessage(message, p1, p2) ||
                         OnStatusMessage(message, p1, p2, p3) || OnEffectMessage(message, p1);
    if (!isKnown) CAbleToMakeEffect::SendMsg(sender, message, p1, p2, p3, p4);
}

bool CGameActor::OnMoveMessage(int message, std::intptr_t p1, std::intptr_t p2, std::intptr_t p3,
                               std::intptr_t p4) {
    // A function and not a reference, so that p1 is followed only for messages that carry a
    // record; for kActorJumpTo it is a cell coordinate.
    const auto record = [=]() -> const ActorRecord& { return *ArgPtr<const ActorRecord>(p1); };
    // Made for each message but used by kActorJumpTo and kActorPutOn alone; where p1 is an
    // address, these numbers mean nothing.
    const Cell cell{static_cast<int>(p1), static_cast<int>(p2)};
    switch (message) {
        case kActorWalk: Walk(*ArgPtr<const WalkRecord>(p1)); return true;
        case kActorAppearStanding:
        case kActorAppearStandingEx: AppearStanding(record(), static_cast<int>(p2)); return true;
        case kActorUpdateStanding:
        case kActorUpdateStandingEx: UpdateStanding(record()); return true;
        case kActorAppearWalking:
        case kActorAppearWalkingEx: TakeWalking(record(), true); return true;
        case kActorUpdateWalking:
        case kActorUpdateWalkingEx: TakeWalking(record(), false); return true;
        // The last argument is turned round: JumpTo gets true when p4 is 0.
        case kActorJumpTo: JumpTo(cell, static_cast<int>(p3), p4 == 0); return true;
        case kActorPutOn: PutOn(cell); return true;
        case kActorFadeOut: StartFadeOut(); return true;
        default: return false;
    }
}

bool CGameActor::OnFightMessage(int message, std::intptr_t p1, std::intptr_t p2, std::intptr_t p3) {
    switch (message) {
        case kActorAttack: ProcessAttack(*ArgPtr<const AttackRecord>(p1)); return true;
        case kActorSkillHit: ProcessSkillHit(*ArgPtr<const SkillHitRecord>(p1)); return true;
        case kActorGroundSkill: ProcessGroundSkill(*ArgPtr<const GroundSkillRecord>(p1)); return true;
        case kActorSetTarget: m_targetId = static_cast<int>(p1); return true;
        // Dies at once, even if hits are still waiting; Vanish is the one that lets them be seen
        // first.
        case kActorDie: SetState(kStateDead); return true;
        case kActorVanish: Vanish(); return true;
        case kActorRevive: Revive(); return true;
        case kActorQueueHit:
        case kActorQueueHit130:
        case kActorQueueHit133:
            // QueueHit takes the record by value, so the sender's own may be gone long before the
            // hit is due.
            QueueHit(message, *ArgPtr<const HitRecord>(p1), static_cast<int>(p2));
            return true;
        case kActorHit:
        case kActorHitNoFlinch:
        case kActorHitCritical:
        case kActorHitLucky:
        case kActorHitSkill:
        case kActorHitSkillMulti:
        case kActorHitCombo:
        case kActorHitTotal:
        case kActorHitTotalOnly: TakeHit(message, *ArgPtr<const HitRecord>(p1)); return true;
        case kActorSwing: Swing(); return true;
        case kActorShowNumber:
            ShowDamageNumber(static_cast<int>(p1), static_cast<std::uint32_t>(p2), static_cast<int>(p3));
            return true;
        case kActorMiss: ShowMiss(static_cast<std::uint32_t>(p1)); return true;
        default: return false;
    }
}

bool CGameActor::OnStatusMessage(int message, std::intptr_t p1, std::intptr_t p2, std::intptr_t p3) {
    const int a = static_cast<int>(p1), b = static_cast<int>(p2), c = static_cast<int>(p3);
    switch (message) {
        case kActorSetStatusWords: {
            // Read from p1 and not from a, since an int may be too narrow for an address.
            const auto& status = *ArgPtr<const StatusRecord>(p1);
            SetEffectState(status.bodyState, status.option, status.healthState, true);
            m_performance = status.performance;
            return true;
        }
        case kActorStatusIcon: ShowStatus(a, b, c); return true;
        case kActorAura: ShowAura(); return true;
        case kActorEmotion: ShowEmotion(a); return true;
        case kActorTint: Tint(a, b, c); return true;
        case kActorUntint: Untint(); return true;
        default: return false;
    }
}

bool CGameActor::OnEffectMessage(int message, std::intptr_t p1) {
    const int effect = static_cast<int>(p1);
    switch (message) {
        case kActorEffect7: LaunchEffect(7); return true;
        case kActorEffect68: LaunchEffect(68); return true;
        case kActorEffect336: LaunchEffect(336); return true;
        case kActorEffect790On: LaunchEffect(790); return true;
        case kActorEffect790Off: StopEffect(790); return true;
        case kActorStopEffect:
            // An effect that isn't registered counts as unknown here, so the message goes on to
            // the base class.
            if (!g_effectMgr.IsRegistered(effect)) return false;
            g_effectMgr.RemoveEffect(m_gid, effect);
            return true;
        default: return false;
    }
}

// ---- Short ones

void CGameActor::Walk(const WalkRecord& walk) {
    m_pathStartTime = walk.startTick;
    // If no path is found the actor stands, rather than going on with an earlier walk.
    if (RequestPath(walk.from, walk.to, m_moveSpeed))
        StartWalk(walk.to);
    else
        SetState(kStateStand);
}

void CGameActor::PutOn(const Cell& cell) {
    const GroundPoint place = ConvertToWorld(cell);
    // The goal moves along with the place, so that no older one remains.
    m_destCell = cell;
    m_pos.x = place.x;
    m_pos.z = place.z;
}

void CGameActor::Vanish() {
    constexpr int kNewIds = 100000;
    // The ids are compared while m_gid is still the old one; after the change below, a companion
    // would no longer be known as the player's.
    if (IsMyHomunculus(m_gid)) {
        g_windowMgr.CloseWindow(kHomunInfoWnd);
        g_windowMgr.CloseWindow(kHomunSkillListWnd);
        g_session.m_homun.order = {};
        g_session.m_homun.isPresent = 0;
    } else if (IsMyMercenary(m_gid)) {
        g_windowMgr.CloseWindow(kMerInfoWnd);
        g_windowMgr.CloseWindow(kMerSkillListWnd);
        g_session.m_mer.order = {};
        g_session.m_mer.isPresent = 0;
    }
    const int job = GetJob();
    // 2345 becomes 97655, for instance. Players' characters that aren't companions or mercenaries
    // keep their id.
    if (!IsPlayer() && (IsMonsterJob(job) || m_objectType == kTypeMercenary || IsCompanionJob(job)))
        m_gid = kNewIds - m_gid;  // whoever comes back under the old id is another
    // The state stays as it is while hits wait, and DieAfterLastHit ends it after the last one.
    // Players' characters don't wait.
    if (!m_hitQueue.empty() && !IsPlayerJob(GetJob()))
        m_dieAfterHits = true;
    else
        SetState(kStateDead);
}

void CGameActor::Revive() {
    // Sets m_state directly, so OnPlayerRevived already meets a standing character; SetState
    // follows as the regular change of state.
    RiseFromDead();
    if (IsPlayer()) GetWorldGame().OnPlayerRevived();
    SetState(kStateStand);
}

void CGameActor::RiseFromDead() {
    m_state = kStateStand;
    m_altDepthSlope = false;
    m_collectPickBox = true;
}
