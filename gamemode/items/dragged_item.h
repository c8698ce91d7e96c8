// What the player is dragging, for those who take it.
#pragma once

#include <string>

class CGameMode;

std::string GetDragItemName();  // the item's number as text; empty: none
// The ammunition that is worn can't be moved: the drag ends, and the player is told.
bool CheckDragItemLocked(CGameMode& mode);
