// What the requests about items have in common.
#pragma once

class CGameMode;

bool CanActOnItems(const CGameMode& mode);  // the player lives, and the pause after the last act is over
// While the player trades his items stay as they are; he is told.
bool RejectWhileTrading();
