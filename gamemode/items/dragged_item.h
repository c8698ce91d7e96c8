#pragma once

class CGameMode;

// The ammunition that is worn can't be moved: the drag ends, and the player is told.
bool CheckDragItemLocked(CGameMode& mode);
