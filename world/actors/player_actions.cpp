// Carries out what the player wants. In each tick the character walks on until it is near enough. Then it
// sends the request to the server.
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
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
// How long to wait before the next attack or the next search for a path, in milliseconds.
constexpr std::uint32_t kAttackInterval = 1200, kChaseInterval = 1200, kFollowInterval = 450;
// How far from the goal the character looks for a cell to walk to, in cells. Limits the search, because the
// server may send any range.
constexpr int kMaxSearchRange = 20;

// Returns whether any point of the cell is in range.
bool IsInRange(const Cell& cell, const GroundPoint& goal, int range) {
    constexpr float kToCorner = kCellSize * 0.71f;
    const GroundPoint place = ConvertToWorld(cell);
    return std::hypot(place.x - goal.x, place.z - goal.z) <=
           static_cast<float>(range) * kCellSize + kToCorner;
}

}  // namespace

void CPlayer::ProcessAction() {
    if (m_walkRequest.EndIfTimedOut()) m_intent.approach = kNoCell;  // The walk will be requested again.
    // While the character plays dead, it can't continue what it was doing.
    if (m_stateLocked && m_intent.kind != PlayerIntent::kNothing) EndAction();
    if (IsIncapacitated()) {
        // The server has ended the attack. So it must be requested again when the character can act again.
        m_intent.isAttackSent = false;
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

// ---- Walking into range

bool CPlayer::IsReadyToAct() const {
    return m_state == kStateStand || m_state == kStateWalk || m_state == kStateHit ||
           m_state >= kStateSpecial;
}

// Returns whether the character is near enough, or has reached the cell that `Approach` has chosen.
bool CPlayer::IsCloseEnough(float distance, int range) const {
    return distance <= static_cast<float>(range) * kCellSize + 5.5f || GetCell() == m_intent.approach;
}

// Walks to a cell from which the goal is in range. Returns false if no such cell can be reached.
//
// The character first tries the cell on the straight line to the goal that is `range` cells away from the
// goal (at most `kMaxSearchRange`), then the cells nearer to the goal, and at last all other cells in range.
// If the current walk already leads into range, the character just walks on. While the response to a walk
// request is pending, the function does nothing and returns true. `away` is added to the cell, see
// `GetOffsetBeside`.
bool CPlayer::Approach(const GroundPoint& goal, int range, const Cell& away) {
    if (m_walkRequest.IsWaiting()) return true;
    if (m_intent.approach != kNoCell && IsInRange(m_intent.approach, goal, range)) return true;
    for (int steps = std::min(range, kMaxSearchRange); steps >= 0; --steps) {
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

// Returns the nearest cell in range that the character can reach. This may need hundreds of path searches, so
// it is the last resort.
Cell CPlayer::FindCellInRange(const GroundPoint& goal, int range) const {
    const int most = std::min(range, kMaxSearchRange) + 1;
    const Cell here = GetCell(), middle = ConvertToCell(goal.x, goal.z);
    std::vector<std::pair<std::int64_t, Cell>> cells;  // Each cell with the square of its distance.
    for (int y = middle.y - most; y <= middle.y + most; ++y) {
        for (int x = middle.x - most; x <= middle.x + most; ++x) {
            const std::int64_t dx = x - here.x, dy = y - here.y;
            if (IsInRange({x, y}, goal, range)) cells.push_back({dx * dx + dy * dy, {x, y}});
        }
    }
    std::ranges::stable_sort(cells, {}, &std::pair<std::int64_t, Cell>::first);
    const auto found =
        std::ranges::find_if(cells, [this](const auto& cell) { return IsPathPossible(*this, cell.second); });
    return found == cells.end() ? kNoCell : found->second;
}

void CPlayer::GoTo(const Cell& cell, const Cell& walkTo) {
    m_intent.approach = cell;
    RequestWalk(walkTo);
}

// Converts the distance from a target's centre into the distance from its edge.
float CPlayer::GetTargetDistance(const CGameActor& target, float distance) {
    const float radius = target.GetNpcLocationRadius();
    if (target.m_modelKind == kHugeModel)
        distance -= 20;
    else if (radius > 0)
        distance -= (radius + 1) * 4;
    return std::max(distance, 0.0f);
}

// Returns the offset from the centre of a large target to its edge on the character's side. So the character
// stops beside the target, not inside it.
Cell CPlayer::GetOffsetBeside(const CGameActor& target) const {
    // The first offset is for a target in the south. The others follow counterclockwise.
    constexpr std::array<Cell, 8> kAway{
        {{0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}}};
    const int size = target.m_modelKind == kHugeModel ? 5 : static_cast<int>(target.GetNpcLocationRadius());
    const float angle = GetAngle(m_pos.x, m_pos.z, target.m_pos.x, target.m_pos.z);
    const Cell& away = kAway[WrapAngle(angle + 20) / 45];
    constexpr int kMostAcross = 3;  // Diagonal steps are longer, so fewer are enough.
    const int cells = away.x != 0 && away.y != 0 ? std::min(size, kMostAcross) : size;
    return {away.x * cells, away.y * cells};
}

// ---- Actions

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

// Some jobs can also attack during the motion of a skill.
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
    // A walking target is met at its destination, if there is a path. While a target stands, its `m_destCell`
    // may be outdated.
    const int range = g_session.m_status.attackRange;
    const bool isMet = !isChase && target.m_state == kStateWalk;
    if (isMet && Approach(ConvertToWorld(target.m_destCell), range)) return;
    if (!Approach({target.m_pos.x, target.m_pos.z}, range)) Stop();
}
