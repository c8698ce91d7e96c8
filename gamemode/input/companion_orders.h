// The player's orders to companions, whose AI scripts carry them out. With Alt held, the right button gives
// orders to the homunculus, and the left button to the mercenary.
#pragma once

#include "world/actors/actor_data.h"
#include "world/space/cells.h"

class CGameActor;
class CGameMode;
struct MouseFrame;

// Both functions return true if the press was an order. Then the caller must not use the press for anything
// else.
bool GiveOrderOnActor(CGameMode& mode, const MouseFrame& mouse, const CGameActor& actor);
bool GiveOrderOnCell(CGameMode& mode, const MouseFrame& mouse, const Cell& cell);
// A press without Alt removes the marks of the last order from the map.
void ClearOrdersOnPress(const MouseFrame& mouse);
// Orders the companion to wait beside the player, or to stop waiting.
void OrderStandBy(AiKind kind);
