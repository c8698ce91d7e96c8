// The parties, guilds, friend lists and party bookings of the sample's players.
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
    // The account's id. It is also the id of the member's actor, which only exists while the account is
    // online. The account may be playing another character.
    int id = 0;
    std::uint32_t characterId = 0;
    std::string name;
    // --- As last sent to the other members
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
    bool isOnline = false;  // As last sent to the player.
};

struct SampleBooking {
    int id = 0;  // The id of the player's actor.
    std::string name;
    int time = 0;  // When the booking was made, in seconds since 1970.
    int level = 1, map = 0x100;
    std::array<int, 6> jobs{-1, -1, -1, -1, -1, -1};
};

struct SocialGroups {
    std::list<SampleParty> parties;
    std::list<SampleGuild> guilds;
    // The friends of each character, by the character's id.
    std::map<std::uint32_t, std::vector<Friend>> friends;
    std::map<int, SampleBooking> bookings;  // By the numbers of the bookings.
};
