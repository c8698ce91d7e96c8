// What holds on each type of map, and of which type the player's is.
#pragma once

#include <array>

enum class MapRule {
    PartiesFight = 7,  // who isn't of the party is an enemy
    GuildsFight = 8,
    GuildWar = 9,
    FreeFight = 15,
    ShowsRank = 17,
    TeamsFight = 19,
    TellsRestriction = 20,
};

struct MapRules {
    static constexpr int kTypes = 30, kRules = 25;

    void Load();                   // as the data files tell them; a server may tell others
    bool Has(MapRule rule) const;  // on the player's map

    int type = 0;
    std::array<std::array<int, kRules>, kTypes> table{};
};
