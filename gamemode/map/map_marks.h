// The marks on the minimap: party and guild, the compass marks of the server, quests, a shop that was found.
#pragma once

#include <cstdint>
#include <map>

#include "world/space/cells.h"

class CGameMode;

struct CompassMark {
    enum Type : int { kTemporary = 0, kPermanent = 1, kRemoved = 2 };  // a passing one goes by itself
    Cell cell;
    Type type = kTemporary;
    std::uint32_t color = 0;
    std::uint32_t since = 0;  // milliseconds
};

struct QuestIcon {
    Cell cell;
    int picture = 0;
    int color = 0;  // of the mark over the NPC: 0 to 2
};

struct MapMarks {
    std::map<int, Cell> party, guild;  // by account
    std::map<int, CompassMark> compass;
    std::map<int, QuestIcon> quests;  // by actor
};

void DrawMinimapMarks(CGameMode& mode);
void DrawCompassMarks(CGameMode& mode);
