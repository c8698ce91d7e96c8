// Clicks on the ground: walks, turns, and the cells that skills aim at.
#pragma once

#include "gamemode/input/input_state.h"
#include "world/actors/player.h"
#include "world/space/cells.h"

class CGameMode;

// Gives who has the mouse now, when `taker` had it until here.
MouseTaker ClickGround(CGameMode& mode, const MouseFrame& mouse, MouseTaker taker);

// Sends the player to the cell, or to a free one before it. While he sits or is in a chat room he only turns
// there.
void GoTo(const Cell& cell, PlayerIntent::Until until = PlayerIntent::kDone);
