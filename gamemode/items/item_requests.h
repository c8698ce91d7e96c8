// Functions that check whether the player may use, wear or drop items at the moment.
#pragma once

class CGameMode;

// Returns whether the player is alive and the pause after the last action is over.
bool CanActOnItems(const CGameMode& mode);
// Returns true during a trade, and tells the player that the items can't be used then.
bool RejectWhileTrading();
