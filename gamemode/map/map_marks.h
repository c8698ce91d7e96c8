// The marks on the minimap: members of the party and the guild, marks that the server sets, quests, and a
// shop that was found.
#pragma once

#include <cstdint>
#include <map>

#include "world/space/cells.h"

class CGameMode;

struct CompassMark {
    // A temporary mark disappears by itself.
    enum Type : int { kTemporary = 0, kPermanent = 1, kRemoved = 2 };
    Cell cell;
    Type type = kTemporary;
    std::uint32_t color = 0;
    std::uint32_t since = 0;  // When the mark was set, in milliseconds.
};

struct QuestIcon {
    Cell cell;
    int picture = 0;
    int color = 0;  // The colour of the mark above the NPC. There are three colours, 0 to 2.
};

struct MapMarks {
    std::map<int, Cell> party, guild;  // By account id.
    std::map<int, CompassMark> compass;
    std::map<int, QuestIcon> quests;  // By actor id.
};

void DrawMinimapMarks(CGameMode& mode);
void DrawCompassMarks(CGameMode& mode);
