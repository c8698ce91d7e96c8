/*
 * Decides whether the player can walk to a cell, and picks a substitute for one that can't be
 * reached. A cell has to be free of obstacles on the map and of the actors recorded in
 * `g_actorCells`, and then a trial search by `g_pathFinder` has to succeed. The record is only as
 * current as the calls of `Occupy` and `Release`.
 */
#include "world/paths/walk_targets.h"

#include <algorithm>
#include <cstdlib>

#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/paths/path_finder.h"

ActorCells g_actorCells;

namespace {

// The speed doesn't matter for finding out whether there is a path.
constexpr int kAnySpeed = 150;
// The cell itself, then its neighbours.
constexpr Cell kAround[] = {{0, 0}, {1, 0}, {1, 1}, {1, -1}, {-1, 0}, {-1, 1}, {-1, -1}, {0, 1}, {0, -1}};

bool IsFree(const Cell& cell) { return !IsCellBlocked(cell.x, cell.y) && !g_actorCells.IsOccupied(cell); }

std::optional<Cell> FindFreeCellNear(const Cell& cell) {
    for (const Cell& offset : kAround) {
        const Cell beside{cell.x + offset.x, cell.y + offset.y};
        if (IsFree(beside)) return beside;
    }
    return {};
}

}  // namespace

bool IsPathPossible(const CPlayer& player, const Cell& to) {
    static PathInfo path;  // Static, so that its memory is used again.
    return g_pathFinder.FindPath(0, ConvertToCellSub(player.m_pos.x, player.m_pos.z), to, kAnySpeed, path);
}

// An actor has at most one place, but several actors may share a cell, which stays occupied until
// the last of them has moved or is released.
void ActorCells::Occupy(const CGameActor* actor, const Cell& cell) {
    const auto found = std::ranges::find(m_places, actor, &Place::actor);
    if (found == m_places.end()) {
        m_places.push_back({actor, cell});
    } else {
        found->cell = cell;
    }
}

// The last place fills the gap, which works because the order of the places has no meaning.
void ActorCells::Release(const CGameActor* actor) {
    const auto found = std::ranges::find(m_places, actor, &Place::actor);
    if (found == m_places.end()) return;
    *found = m_places.back();
    m_places.pop_back();
}

bool ActorCells::IsOccupied(const Cell& cell) const {
    return std::ranges::find(m_places, cell, &Place::cell) != m_places.end();
}

bool IsCellReachable(const Cell& cell) {
    const CPlayer* player = FindPlayer();
    return player && IsFree(cell) && cell != player->m_destCell && IsPathPossible(*player, cell);
}

std::optional<Cell> FindAdjacentCell(const Cell& cell) {
    const CPlayer* player = FindPlayer();
    if (player == nullptr) return {};
    const Cell end = ConvertToCell(player->m_pos.x, player->m_pos.z);
    const int wayX = end.x - cell.x;
    const int wayY = end.y - cell.y;
    const int steps = std::max(std::abs(wayX), std::abs(wayY));
    for (int step = 0; step < steps; ++step) {
        // For the cell (10, 10) and a player at (14, 12), this passes (10, 10), (11, 10), (12, 11)
        // and (13, 11). With 0 steps the loop doesn't run, so nothing is divided by 0.
        const Cell passed{cell.x + wayX * step / steps, cell.y + wayY * step / steps};
        const std::optional<Cell> found = FindFreeCellNear(passed);
        if (found) return IsPathPossible(*player, *found) ? found : std::nullopt;
    }
    return {};
}
