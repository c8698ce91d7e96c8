// Clears what the client knows about the player's guild. Call this when the player has left the guild or was
// expelled, or when the guild was dissolved.
#pragma once

class CGameMode;

void ClearPlayerGuild(CGameMode& mode);
