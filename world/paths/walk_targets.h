// Where the player can walk to.
#pragma once

#include <optional>
#include <vector>

#include "world/space/cells.h"

class CGameActor;
class CPlayer;

// The cells on which actors stand. Those who walk are in none, nor is the player.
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
// False also where he is walking to already.
bool IsCellReachable(const Cell& cell);
// For a cell that can't be reached: a free one at it or on the way from there to the player.
std::optional<Cell> FindAdjacentCell(const Cell& cell);
