// Orders to the player's companions, which their scripts carry out: the homunculus takes those of the right
// button, the mercenary those of the left one, with Alt held.
#pragma once

#include "world/actors/actor_data.h"
#include "world/space/cells.h"

class CGameActor;
class CGameMode;
struct MouseFrame;

// Each is true when the press was an order, and so nothing else.
bool GiveOrderOnActor(CGameMode& mode, const MouseFrame& mouse, const CGameActor& actor);
bool GiveOrderOnCell(CGameMode& mode, const MouseFrame& mouse, const Cell& cell);
// Without Alt a press ends what the companion was told before.
void ClearOrdersOnPress(const MouseFrame& mouse);
// The companion waits beside the player, or ends that.
void OrderStandBy(AiKind kind);
