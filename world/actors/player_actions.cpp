// What the player wants done, tick by tick: he walks until he is near enough, then asks the server for it.
#include <algorithm>
#include <array>
#include <cmath>
#include <utility>
#include <vector>

#include "platform/clock.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/item.h"
#include "world/objects/skill.h"
#include "world/paths/walk_targets.h"

namespace {

constexpr float kCellSize = 5;
constexpr std::uint32_t kAttackInterval = 1200, kChaseInterval = 1200, kFollowInterval = 450;  // milliseconds

// Whether there is a place in range on the cell.
bool IsInRange(const Cell& cell, const GroundPoint& goal, int range) {
    constexpr float kToCorner = kCellSize * 0.71f;
    const GroundPoint place = ConvertToWorld(cell);
    return std::hypot(place.x - goal.x, place.z - goal.z) <=
           static_cast<float>(range) * kCellSize + kToCorner;
}

}  // namespace

void CPlayer::ProcessAction() {
    if (m_walkRequest.TakeTimeout()) m_intent.approach = kNoCell;               // it is asked for again
    if (m_stateLocked && m_intent.kind != PlayerIntent::kNothing) EndAction();  // he plays dead
    if (IsIncapacitated()) {
        m_intent.isAttackSent = false;  // nor does what he has begun go on afterwards
        return;
    }
    switch (m_intent.kind) {
        case PlayerIntent::kNothing: break;
        case PlayerIntent::kWalk:
            if (!IsBusy()) RequestIntendedWalk();
            break;
        case PlayerIntent::kAttack:
        case PlayerIntent::kChase: AttackTarget(); break;
        case PlayerIntent::kPickUp: PickUp(); break;
        case PlayerIntent::kSkillOnActor: UseSkillOnActor(); break;
        case PlayerIntent::kSkillOnCell: UseSkillOnCell(); break;
        case PlayerIntent::kSkillOnUnit: UseSkillOnUnit(); break;
    }
}

// ---- Coming near

bool CPlayer::IsReadyToAct() const {
    return m_state == kStateStand || m_state == kStateWalk || m_state == kStateHit ||
           m_state >= kStateSpecial;
}

// Whether he is near enough, or has come to the nearest place that he could go to.
bool CPlayer::IsCloseEnough(float distance, int range) const {
    return distance <= static_cast<float>(range) * kCellSize + 5.5f || GetCell() == m_intent.approach;
}

// Goes to where the goal is in range: to the first cell on his line to it, or a nearer one where no way leads
// there, as to an islet, or else to any other. He goes on to where he is going already, if that will do, and
// while a walk still waits for its answer he looks for no way. False: there is none.
bool CPlayer::Approach(const GroundPoint& goal, int range, const Cell& away) {
    if (m_walkRequest.IsWaiting()) return true;
    if (m_intent.approach != kNoCell && IsInRange(m_intent.approach, goal, range)) return true;
    for (int steps = range; steps >= 0; --steps) {
        const Cell cell = m_intent.kind == PlayerIntent::kPickUp
                              ? StepCellToward(GetCell(), ConvertToCell(goal.x, goal.z))
                              : GetCellAlongLine({m_pos.x, m_pos.z}, goal, steps);
        if (cell == m_intent.approach) return true;
        m_intent.lastApproach = timeGetTime();
        const Cell walkTo{cell.x + away.x, cell.y + away.y};
        if (!IsPathPossible(*this, walkTo)) continue;
        GoTo(cell, walkTo);
        return true;
    }
    const Cell other = FindCellInRange(goal, range);
    if (other != kNoCell) GoTo(other, other);
    return other != kNoCell;
}

// The nearest to him that he can reach. It may take hundreds of searches, and so is the last resort.
Cell CPlayer::FindCellInRange(const GroundPoint& goal, int range) const {
    constexpr int kFarthest = 20;  // whatever range a server tells
    const int most = std::min(range, kFarthest) + 1;
    const Cell here = GetCell(), middle = ConvertToCell(goal.x, goal.z);
    std::vector<std::pair<int, Cell>> cells;  // with the squares of their distances
    for (int y = middle.y - most; y <= middle.y + most; ++y) {
        for (int x = middle.x - most; x <= middle.x + most; ++x) {
            const int distance = (x - here.x) * (x - here.x) + (y - here.y) * (y - here.y);
            if (IsInRange({x, y}, goal, range)) cells.push_back({distance, {x, y}});
        }
    }
    std::ranges::stable_sort(cells, {}, &std::pair<int, Cell>::first);
    const auto found =
        std::ranges::find_if(cells, [this](const auto& cell) { return IsPathPossible(*this, cell.second); });
    return found == cells.end() ? kNoCell : found->second;
}

void CPlayer::GoTo(const Cell& cell, const Cell& walkTo) {
    m_intent.approach = cell;
    RequestWalk(walkTo);
}

// From the target's edge
float CPlayer::GetTargetDistance(const CGameActor& target, float distance) {
    const float radius = target.GetNpcLocationRadius();
    if (target.m_modelKind == kHugeModel)
        distance -= 20;
    else if (radius > 0)
        distance -= (radius + 1) * 4;
    return std::max(distance, 0.0f);
}

// From the middle of a big target to his side of it: he stands beside it, not within it.
Cell CPlayer::GetOffsetBeside(const CGameActor& target) const {
    // For a target in the south, then counterclockwise.
    constexpr std::array<Cell, 8> kAway{
        {{0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}}};
    const int size = target.m_modelKind == kHugeModel ? 5 : static_cast<int>(target.GetNpcLocationRadius());
    const float angle = GetAngle(m_pos.x, m_pos.z, target.m_pos.x, target.m_pos.z);
    const Cell& away = kAway[WrapAngle(angle + 20) / 45];
    constexpr int kMostAcross = 3;  // where cells are longer
    const int cells = away.x != 0 && away.y != 0 ? std::min(size, kMostAcross) : size;
    return {away.x * cells, away.y * cells};
}

// ---- The actions

void CPlayer::PickUp() {
    const CItem* item = GetWorld()->GetItemById(m_intent.target);
    if (item == nullptr) return ClearIntent();
    if (!IsReadyToAct()) return;
    const Cell cell = GetCell(), goal = ConvertToCell(item->m_pos.x, item->m_pos.z);
    if (!IsWithinRange(cell.x, cell.y, goal.x, goal.y, 1)) {
        if (!Approach(ConvertToWorld(goal), 1)) ClearIntent();
        return;
    }
    TurnTo(goal);
    Ask(kModePickUp, m_intent.target);
    ClearIntent();
}

void CPlayer::UseSkillOnActor() {
    const CGameActor* target = FindVisibleActor(m_intent.target);
    if (target == nullptr) return ClearIntent();
    if (!IsReadyToAct()) return;
    const int range = g_session.m_skillBook.GetRange(m_intent.skill.skillId, m_intent.skill.level);
    if (IsCloseEnough(GetTargetDistance(*target, GetDistance3d(target->m_pos)), range)) {
        CastOnTarget();
        return ClearIntent();
    }
    if (!Approach({target->m_pos.x, target->m_pos.z}, range, GetOffsetBeside(*target))) ClearIntent();
}

void CPlayer::UseSkillOnCell() {
    if (!IsReadyToAct()) return;
    const GroundPoint goal = ConvertToWorld(m_intent.cell);
    const int range = g_session.m_skillBook.GetRange(m_intent.skill.skillId, m_intent.skill.level);
    if (IsCloseEnough(GetDistance(goal.x, goal.z), range)) {
        CastOnCell();
        return ClearIntent();
    }
    if (!Approach(goal, range)) ClearIntent();
}

void CPlayer::UseSkillOnUnit() {
    const CSkill* unit = GetWorld()->GetSkillById(m_intent.target);
    if (unit == nullptr) return ClearIntent();
    if (!IsReadyToAct()) return;
    const int range = m_intent.skill.skillId != 0
                          ? g_session.m_skillBook.GetRange(m_intent.skill.skillId, m_intent.skill.level)
                          : g_session.m_status.attackRange;
    const GroundPoint goal = ConvertToWorld(ConvertToCell(unit->m_pos.x, unit->m_pos.z));
    if (!IsCloseEnough(GetDistance(goal.x, goal.z), range)) {
        if (!Approach(goal, range)) ClearIntent();
        return;
    }
    if (m_intent.skill.skillId == 0 && IsAttackableUnit(unit->GetJob())) {
        if (!HasPassed(m_lastAttackRequest, kAttackInterval)) return;
        m_lastAttackRequest = timeGetTime();
        RequestAttack(m_intent.target, false);
        return;
    }
    CastOnTarget();
    ClearIntent();
}

namespace {

// Some jobs strike out of the motion of a skill, too.
bool CanAttackInState(ActorState state, int job) {
    if (state == kStateStand || state == kStateWalk || state == kStateHit) return true;
    const bool isLate = (job >= kTaekwonBoy && job <= kOboro) || job == kGunslinger || job == kNinja;
    const bool isSage = job == kSage || job == kProfessor || job == kBabySage;
    if (state == kStateUseSkill || state == kStateCast) return isLate || isSage;
    return isLate && state >= kStateSpecial;
}

}  // namespace

void CPlayer::AttackTarget() {
    const CGameActor* target = FindVisibleActor(m_intent.target);
    if (target == nullptr) return EndAction();
    if (target->m_state == kStateDead || !CanAttackInState(m_state, GetJob())) return;
    const float distance = GetTargetDistance(*target, GetDistance3d(target->m_pos));
    if (!IsCloseEnough(distance, g_session.m_status.attackRange)) return Chase(*target);
    const bool isLast = m_intent.until == PlayerIntent::kNextAttack;
    if (m_intent.isAttackSent || !HasPassed(m_lastAttackRequest, kAttackInterval)) return;
    m_lastAttackRequest = timeGetTime();
    ++m_intent.attackCount;
    m_intent.isAttackSent = true;
    if (isLast) ClearIntent();
    RequestAttack(target->m_gid, !isLast);
}

void CPlayer::Chase(const CGameActor& target) {
    const bool isChase = m_intent.kind == PlayerIntent::kChase;
    if (m_intent.isAttackSent ||
        !HasPassed(m_intent.lastApproach, isChase ? kChaseInterval : kFollowInterval))
        return;
    // One that walks is met where it goes, if he can go there; `m_destCell` tells nothing of one that stands.
    const int range = g_session.m_status.attackRange;
    const bool isMet = !isChase && target.m_state == kStateWalk;
    if (isMet && Approach(ConvertToWorld(target.m_destCell), range)) return;
    if (!Approach({target.m_pos.x, target.m_pos.z}, range)) Stop();
}
