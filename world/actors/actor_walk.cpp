// Walking. The server sends only the start and the destination. The client finds the same path as the server,
// and calculates the position on it from the server's clock.
#include <algorithm>

#include "core/act_res.h"
#include "core/attr_res.h"
#include "core/wrapping_time.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"
#include "world/higher_layers.h"
#include "world/paths/path_finder.h"
#include "world/paths/walk_targets.h"

void CGameActor::Walk(const WalkRecord& walk) {
    m_pathStartTime = walk.startTick;
    if (RequestPath(walk.from, walk.to, m_moveSpeed))
        StartWalk(walk.to);
    else
        SetState(kStateStand);
}

bool CGameActor::RequestPath(const SubCell& from, const Cell& to, int speed) {
    if (!g_pathFinder.FindPath(m_pathStartTime, from, to, speed, m_path)) return false;
    const std::uint32_t now = g_session.m_serverClock.Now();
    // The server's clock is only estimated. If many packets arrive late at once, the estimate is set back, so
    // `now` can be earlier than the time of the last tick. That is why both times are checked.
    m_isLate =
        IsTimeReached(m_path.GetEndTime(), now) || IsTimeReached(m_path.GetEndTime(), m_lastServerTick);
    if (!m_isLate) return true;
    // On the server, the actor has already arrived. So the client shows the whole walk from now on, but
    // faster.
    m_pathStartTime = now;
    return g_pathFinder.FindPath(now, from, to, speed * 10 / 13, m_path);
}

void CGameActor::StartWalk(const Cell& to, bool isDash) {
    m_dashing = isDash;
    m_destCell = to;
    MarkHitsAsOutdated();
    SetState(kStateWalk);
    m_pathIndex = 0;
}

void CGameActor::StepWalk(std::uint32_t tick) {
    PathCell next;
    m_pathIndex = m_path.GetNextCell(tick, next);
    const Vec3 before = m_pos;
    const GroundPoint goal = ConvertToWorld({next.x, next.y});
    const int elapsed = MillisecondsBetween(m_lastServerTick, tick);
    const int remaining = MillisecondsBetween(m_lastServerTick, next.time);
    if (elapsed > 0 && remaining > 0) {
        const float part = std::min(static_cast<float>(elapsed) / static_cast<float>(remaining), 1.0f);
        m_pos.x += (goal.x - m_pos.x) * part;
        m_pos.z += (goal.z - m_pos.z) * part;
    }
    if (!m_keepFacing) {
        if (m_pos != before) m_rotation = GetAngle(before.x, before.z, m_pos.x, m_pos.z);
        UpdateDirAction();
    }
    AddWalkDistance(before);
    if (!m_keepFacing) UpdateWalkFrame();
    if (m_pathIndex == -1 && IsTimeReached(next.time, tick)) Arrive({next.x, next.y});
}

void CGameActor::Arrive(const Cell& cell) {
    m_destCell = cell;
    PlaceOn(cell);
    SetState(kStateStand);
    if (std::exchange(m_dashing, false)) PlayAndHold(kPersonCasts, 2, 2, 3000);
    if (IsPlayer()) GetWorldGame().OnPlayerArrived();
}

void CGameActor::AddWalkDistance(const Vec3& from) { m_walkDistance += GetDistance(from.x, from.z); }

void CGameActor::UpdateWalkFrame() {
    constexpr float kPicturesAUnit = 0.37f * 4;
    const CActRes* act = GetActRes();
    if (act == nullptr) return;
    m_curMotion =
        static_cast<int>(m_walkDistance * kPicturesAUnit / m_motionDelay) % act->GetMotionCount(m_curAction);
}

void CGameActor::JumpOrSlideTo(const Cell& to, int slideTime) {
    constexpr int kDash = 55;  // In milliseconds per cell.
    if (m_dashing) slideTime = kDash;
    m_pathStartTime = g_session.m_serverClock.Now();
    if (slideTime != 0 && RequestPath(ConvertToCellSub(m_pos.x, m_pos.z), to, slideTime)) {
        StartWalk(to, m_dashing);
        m_keepFacing = m_dashing;
    } else {
        Arrive(to);
    }
}

void CGameActor::RegisterCell() { g_actorCells.Occupy(this, ConvertToCell(m_pos.x, m_pos.z)); }

void CGameActor::UnregisterCell() { g_actorCells.Release(this); }

void CGameActor::PlaceOn(const Cell& cell) { PlaceAt(ConvertToWorld(cell)); }

void CGameActor::PlaceAt(const GroundPoint& point) {
    m_pos.x = point.x;
    m_pos.z = point.z;
    // Also ends the slide after a hit. Otherwise the actor would slide on to its old goal.
    m_knockDest = point;
    SnapToGround();
}

void CGameActor::SnapToCell(const Cell& cell) {
    const float height = m_pos.y;
    m_destCell = cell;
    PlaceOn(cell);
    m_pos.y = height;
}

void CGameActor::SnapToGround() { m_pos.y = GetMapGrid().GetHeight(m_pos.x, m_pos.z); }

bool CGameActor::TurnToActor(int actorId) {
    const CGameActor* actor = FindActor(actorId);
    if (actor == nullptr || actor == this) return false;
    SetRotationToward(actor->m_pos.x, actor->m_pos.z);
    return true;
}
