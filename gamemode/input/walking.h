// Handles clicks on the ground: the player walks or turns, or uses a skill on the cell.
#pragma once

#include "gamemode/input/input_state.h"
#include "world/actors/player.h"
#include "world/space/cells.h"

class CGameMode;

// Does nothing if `mouseUse` is `kMouseUsed`, because something else has used the click. Returns `kMouseUsed`
// if the click gave an order to a companion or chose the target of a skill, otherwise `mouseUse`.
MouseUse ClickGround(CGameMode& mode, const MouseFrame& mouse, MouseUse mouseUse);

// Sends the player to the cell, or to a free cell near it. A player who sits or is in a chat room only turns
// towards it.
void GoTo(const Cell& cell, PlayerIntent::Until until = PlayerIntent::kDone);
