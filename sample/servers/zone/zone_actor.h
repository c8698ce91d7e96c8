// An actor on the sample's maps: a player, an NPC, a monster or a companion. The data for each topic, such as
// walking, fights or trades, is in a small struct of its own.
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

inline constexpr int kSouth = 4;  // A direction, as in packets.

struct MapPosition {
    std::string map;  // Without the file's extension.
    Cell cell;
};

struct Look {
    int job = 0;
    int sex = 0;
    int head = 0, headPalette = 0, bodyPalette = 0;
    std::array<int, 3> headGear{};  // lower, upper, middle
    int hands = 0;  // The ids of the items in the hands. The left one is in the upper 16 bits.
    bool hasCart = false;
};

struct Walk {
    PathInfo path;  // Empty while the actor stands.
    Cell to;
    int speed = 150;                              // In milliseconds per cell.
    std::uint32_t arrivalSeenAt = timeGetTime();  // When clients show the arrival of the last walk.
    // Whether clients have received the end of the last walk. It is sent even after the arrival, because
    // clients with a slow connection may still show the actor walking.
    bool isStopSent = true;
};

struct Fight {
    int hp = 1, maxHp = 1;
    int targetId = 0;  // 0 if the actor attacks nobody.
    bool keepsAttacking = true;
    // Set from a click on a target until the first attack. This attack is made even if the player has already
    // released the mouse button.
    bool owesFirstAttack = false;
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
    Spell spell;                                  // The skill that the actor is casting.
    std::map<int, std::uint32_t> skillCooldowns;  // When each skill can be used again, by the skill's id.
    Condition condition;
    CompanionState companionState;
    // Only for players controlled by the server. Other inventories belong to the accounts.
    SampleItemList inventory;

    // --- Only for players
    Peer* peer = nullptr;  // Null if no client controls the actor.
    SampleAccount* account = nullptr;
    std::uint32_t characterId = 0;
    Exchange exchange;
    PlayerShop shop;
    Story story;
    PlayerChatState chatState;
    int searchesLeft = 0;  // How many searches through the shops the player may still make.
    int sentWeight = 0;    // The weight of the inventory, as last sent to the client.
    bool isOnMap = true;   // False until the client has loaded the map.
    // Whether the player has received the data that is sent only once, with the first map.
    bool hasLoadedFirstMap = false;

    // --- Mostly for actors that the server controls
    const MonsterKind* kind = nullptr;  // Null if the actor is no monster.
    // Where monsters appear, and where players return after death. Monsters stay near this position.
    MapPosition home;
    std::uint32_t nextDecision = timeGetTime();  // When the actor next does something by itself.
};
