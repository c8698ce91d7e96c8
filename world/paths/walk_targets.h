// Finds cells to which the player can walk.
#pragma once

#include <optional>
#include <vector>

#include "world/space/cells.h"

class CGameActor;
class CPlayer;

// The cells on which actors stand. Walking actors and the player's character aren't included.
class ActorCells {
public:
    void Occupy(const CGameActor* actor, const Cell& cell);
    void Release(const CGameActor* actor);
    bool IsOccupied(const Cell& cell) const;

private:
    struct Place {
        const CGameActor* actor;
        Cell cell;
    };
    std::vector<Place> m_places;
};

extern ActorCells g_actorCells;

bool IsPathPossible(const CPlayer& player, const Cell& to);
// Also returns false for the cell to which the player is already walking.
bool IsCellReachable(const Cell& cell);
// Call this if a cell can't be reached. Returns a free cell at it, or on the way from there to the player.
std::optional<Cell> FindAdjacentCell(const Cell& cell);
