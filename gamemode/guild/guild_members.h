// The end of the player's guild: he left it, was expelled, or it was dissolved.
#pragma once

class CGameMode;

void ClearPlayerGuild(CGameMode& mode);
