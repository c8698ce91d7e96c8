// The properties of a map that the server has sent.
#pragma once

// Call this when the player leaves a map. The server only sends the properties that the next map has, so
// those of the last map must not remain.
void ResetMapState();

// Returns whether the ranks of the fighting players are shown: in duels, and if the map's rules say so.
bool AreRanksShown();
