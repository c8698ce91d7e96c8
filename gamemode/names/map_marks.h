// The marks on the minimap: party and guild, the compass marks of the server, quests.
#pragma once

class CGameMode;

void DrawMinimapMarks(CGameMode& mode);
void DrawCompassMarks(CGameMode& mode);
