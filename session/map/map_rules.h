// The rules for each type of map, and the type of the player's map.
#pragma once

#include <array>

enum class MapRule {
    PartiesFight = 7,  // Everybody who isn't in the player's party is an enemy.
    GuildsFight = 8,
    GuildWar = 9,
    FreeFight = 15,
    ShowsRank = 17,
    TeamsFight = 19,
    HasSpecialRules = 20,  // A chat line tells the player that the map has special rules.
};

struct MapRules {
    static constexpr int kTypes = 30, kRules = 25;

    void Load();  // Loads the rules from the data files. Later, the server may send different ones.
    bool Has(MapRule rule) const;  // Returns whether the rule applies on the player's map.

    int type = 0;
    std::array<std::array<int, kRules>, kTypes> table{};
};
