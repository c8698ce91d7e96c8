// Who belongs together on the sample's maps: parties, guilds and friends, and who looks
// for a party.
#pragma once

#include <array>
#include <cstdint>
#include <list>
#include <map>
#include <string>
#include <vector>

#include "sample/servers/zone/guilds.h"
#include "world/space/cells.h"

struct SamplePartyMember {
    int id = 0;  // as an actor's: it may have left the game, or play another character
    std::uint32_t characterId = 0;
    std::string name;
    // --- As the others know him
    bool isOnline = false;
    std::string map;
    int hp = -1, maxHp = -1;
    Cell cell;
};

struct SampleParty {
    int id = 0;
    std::string name;
    int leaderId = 0;
    int experience = 0, pickup = 0, share = 0;
    std::vector<SamplePartyMember> members;
};

struct Friend {
    int id = 0;
    std::uint32_t characterId = 0;
    std::string name;
    bool isOnline = false;  // as the player knows it
};

struct SampleBooking {
    int id = 0;  // as an actor's
    std::string name;
    int time = 0;  // seconds since 1970
    int level = 1, map = 0x100;
    std::array<int, 6> jobs{-1, -1, -1, -1, -1, -1};
};

struct SocialGroups {
    std::list<SampleParty> parties;
    std::list<SampleGuild> guilds;
    std::map<std::uint32_t, std::vector<Friend>> friends;  // by character
    std::map<int, SampleBooking> bookings;                 // by their number
};
