// Clicks on the ground: walks, turns, and the cells that skills aim at.
#pragma once

#include "world/space/cells.h"

class CGameMode;
struct MouseFrame;

// `taker`: a `MouseTaker`. Gives who has the mouse now.
int ClickGround(CGameMode& mode, const MouseFrame& mouse, int taker);

// Sends the player to the cell, or to a free one before it. While he sits or is in a chat room he only turns
// there.
void GoTo(const Cell& cell);
