// The player's companions (the pet, the homunculus, the mercenary and a servant), and functions that tell
// whether an actor is the player or a companion.
#pragma once

#include <array>
#include <string>

// The cell to which the player has sent a companion, or the actor that the companion shall attack. The game
// marks this cell or actor.
struct CompanionOrder {
    int targetId = 0;
    int x = 0, y = 0;
    bool hasMove = false;
    bool isConsumed = false;
    bool hasTarget = false;

    bool operator==(const CompanionOrder&) const = default;
};

struct PetInfo {
    int actorId = -1;
    int job = -1;  // -1 if the player has no pet.
    std::string name;
    bool isRenamed = true;  // If this is true, the pet can't be renamed.
    int level = 100;
    int hunger = 100;
    int lastHunger = 100;  // The hunger before the last change.
    int intimacy = 100;
    int accessory = 0;
    int eggIndex = 0;  // The inventory index of the pet's egg.
    // The egg that the player has chosen for the next pet, until the server has let it hatch.
    int chosenEgg = 0;

    bool operator==(const PetInfo&) const = default;
};

// Attack, magic attack, hit, critical, defence, magic defence, flee.
using CompanionStats = std::array<int, 7>;

struct HomunInfo {
    int actorId = 999999;
    int job = -1;
    bool isPresent = false;
    std::string name;
    bool isRenamed = true;  // If this is true, the homunculus can't be renamed.
    int level = 0;
    CompanionStats stats{};
    int attackDelay = 0;
    int hp = 0, maxHp = 0;
    int sp = 0, maxSp = 0;
    int exp = 0, maxExp = 0;
    int hunger = 100;
    int intimacy = 100;
    int accessory = 0;
    int attackRange = 0;   // In cells, or 0 if unknown. The AI script can ask for it.
    int warnedHunger = 0;  // The value of `hunger` at the last warning to the player.
    static constexpr int kRest = 29;
    // `kRest` after a meal: the homunculus then shows a resting pose for three seconds, unless it does
    // something else. Otherwise 0.
    int command = 0;
    CompanionOrder order;

    bool operator==(const HomunInfo&) const = default;
};

struct MerInfo {
    int actorId = 999999;
    int job = -1;
    bool isPresent = false;
    std::string name = "용병";
    int level = 0;
    CompanionStats stats{};
    int attackDelay = 0;
    int hp = 0, maxHp = 0;
    int sp = 0, maxSp = 0;
    int endTime = 0;  // When the contract ends, in seconds since 1970.
    int faith = 0;
    int summonCount = 0;
    int killCount = 0;
    int attackRange = 0;  // In cells, or 0 if unknown. The AI script can ask for it.
    CompanionOrder order;

    bool operator==(const MerInfo&) const = default;
};

struct ServantInfo {
    int actorId = -1;
    int hp = 0, maxHp = 0;
    int sp = 0, maxSp = 0;
};

// Call this when the player has sent the pet back into its egg. There is no pet then until an egg hatches.
void OnPetReturnedToEgg();

bool IsMe(int actorId);  // Returns whether this is the player's actor. Its id is the account id.
bool IsMyPet(int actorId);
bool IsMyHomunculus(int actorId);
bool IsMyMercenary(int actorId);
// Returns whether this is the homunculus, the mercenary or the servant. The pet doesn't count.
bool IsMyServant(int actorId);
bool IsAllowedAiValue(int value);
constexpr bool IsAiBlocked() { return false; }
