// Who belongs together on the sample's maps: parties, guilds and friends, and who looks
// for a party.
#pragma once

#include <array>
#include <cstdint>
#include <list>
#include <map>
#include <string>
#include <vector>

#include "sample/servers/zone/guild_records.h"
#include "world/space/cells.h"

struct PartyFellow {
    int id = 0;  // as a being's: it may have left the game, or play another character
    std::uint32_t characterId = 0;
    std::string name;
    // --- As the others know him
    bool isHere = false;
    std::string map;
    int hp = -1, maxHp = -1;
    Cell cell;
};

struct SampleParty {
    int id = 0;
    std::string name;
    int leaderId = 0;
    int experience = 0, pickup = 0, share = 0;
    std::vector<PartyFellow> fellows;
};

struct Friend {
    int id = 0;
    std::uint32_t characterId = 0;
    std::string name;
    bool isHere = false;  // as the player knows it
};

struct Recruit {
    int id = 0;  // as a being's
    std::string name;
    int time = 0;  // seconds since 1970
    int level = 1, map = 0x100;
    std::array<int, 6> jobs{-1, -1, -1, -1, -1, -1};
};

struct Fellows {
    std::list<SampleParty> parties;
    std::list<SampleGuild> guilds;
    std::map<std::uint32_t, std::vector<Friend>> friends;  // by character
    std::map<int, Recruit> recruits;                       // by their number
};
