// Handles clicks on the ground: the player walks or turns, or uses a skill on the cell.
#pragma once

#include "gamemode/input/input_state.h"
#include "world/actors/player.h"
#include "world/space/cells.h"

class CGameMode;

// `mouseUse` says whether something has used the mouse before. Returns the same, including this click.
MouseUse ClickGround(CGameMode& mode, const MouseFrame& mouse, MouseUse mouseUse);

// Sends the player to the cell, or to a free cell near it. A player who sits or is in a chat room only turns
// towards it.
void GoTo(const Cell& cell, PlayerIntent::Until until = PlayerIntent::kDone);
