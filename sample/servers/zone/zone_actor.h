// Somebody or something alive on the sample's maps: a player, a monster, the neighbour. What a subject knows
// of them is a small struct in here.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>

#include "platform/clock.h"
#include "sample/servers/zone/casting.h"
#include "sample/servers/zone/chat.h"
#include "sample/servers/zone/companions.h"
#include "sample/servers/zone/deals.h"
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/inventory.h"
#include "world/paths/path_info.h"
#include "world/space/cells.h"

class Peer;
struct MonsterKind;
struct SampleAccount;

inline constexpr int kSouth = 4;  // a direction, as in packets

struct MapPosition {
    std::string map;  // without extension
    Cell cell;
};

struct Look {
    int job = 0;
    int sex = 0;
    int head = 0, headPalette = 0, bodyPalette = 0;
    std::array<int, 3> headGear{};  // lower, upper, middle
    int hands = 0;                  // the items in them: the right one, and the left one in the high word
    bool hasCart = false;
};

struct Walk {
    PathInfo path;  // empty: it stands
    Cell to;
    int speed = 150;                              // milliseconds a cell
    std::uint32_t arrivalSeenAt = timeGetTime();  // when the last one is seen to end
    bool isStopSent = true;                       // to clients: a line that stalls shows it later still
};

struct Fight {
    int hp = 1, maxHp = 1;
    int targetId = 0;  // 0: nobody
    bool keepsAttacking = true;
    bool owesFirstAttack = false;  // a player's first one, which falls even if he has let go by then
    std::uint32_t nextAttack = timeGetTime();
};

enum class Pose { Stands, IsDead, Sits };

struct ZoneActor {
    int id = 0;
    std::string name;
    MapPosition position;
    int direction = kSouth;
    int headDirection = 0;
    Pose pose = Pose::Stands;
    Look look;
    Walk walk;
    Fight fight;
    Spell spell;                                  // that he casts
    std::map<int, std::uint32_t> skillCooldowns;  // until when he can't use them again
    Condition condition;
    CompanionState companionState;
    SampleInventory inventory;  // of whom nobody plays: a player's stays with his account

    // --- Of players
    Peer* peer = nullptr;  // null: nobody plays it
    SampleAccount* account = nullptr;
    std::uint32_t characterId = 0;
    Exchange exchange;
    PlayerShop shop;
    Story story;
    PlayerChatState chatState;
    int searchesLeft = 0;            // through the shops
    int sentWeight = 0;              // of his inventory, as his client knows it
    bool isOnMap = true;             // the client has loaded it
    bool hasLoadedFirstMap = false;  // he has been told what comes with the first map only

    // --- Of monsters
    const MonsterKind* kind = nullptr;  // null: it is none
    MapPosition home;                   // where it comes back, and around which it stays; so for players
    std::uint32_t nextDecision = timeGetTime();  // when it does something of its own accord
};
