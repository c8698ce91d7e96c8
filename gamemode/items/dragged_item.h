#pragma once

class CGameMode;

// Ends the drag and tells the player if the worn ammunition is being dragged, since it can't be moved.
// Returns whether it did.
bool CheckDragItemLocked(CGameMode& mode);
