#pragma once

class CGameMode;

// Returns whether the player drags the ammunition that they are using, which can't be moved. If so, also ends
// the drag and tells the player the reason.
bool CheckDragItemLocked(CGameMode& mode);
