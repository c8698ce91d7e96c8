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
// Call this if a cell can't be reached. Looks for a free cell at or beside it, then at or beside each cell on
// the line to the player. Returns the first free cell if there is a path to it.
std::optional<Cell> FindAdjacentCell(const Cell& cell);
