// The player's pet, homunculus, mercenary and third servant, and whether an actor is the player or one of
// these.
#pragma once

#include <array>
#include <string>

// What the player told a companion to do, until its script has read it.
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
    int job = -1;  // -1 without a pet
    std::string name;
    bool isRenamed = true;  // its name stays
    int level = 100;
    int hunger = 100;
    int lastHunger = 100;  // before the last change
    int intimacy = 100;
    int accessory = 0;
    int eggIndex = 0;   // of its egg in the inventory
    int chosenEgg = 0;  // the one that is to hatch next, should the server let it

    bool operator==(const PetInfo&) const = default;
};

// Attack, magic attack, hit, critical, defence, magic defence, flee.
using CompanionStats = std::array<int, 7>;

struct HomunInfo {
    int actorId = 999999;
    int job = -1;
    bool isPresent = false;
    std::string name;
    bool isRenamed = true;  // its name stays
    int level = 0;
    CompanionStats stats{};
    int attackDelay = 0;
    int hp = 0, maxHp = 0;
    int sp = 0, maxSp = 0;
    int exp = 0, maxExp = 0;
    int hunger = 100;
    int intimacy = 100;
    int accessory = 0;
    int attackRange = 0;   // its script knows it as its status value
    int warnedHunger = 0;  // the last one that the player was warned of
    static constexpr int kRest = 29;
    int command = 0;  // `kRest`, which is forgotten as soon as it does something else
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
    int endTime = 0;  // of its contract, seconds since 1970
    int faith = 0;
    int summonCount = 0;
    int killCount = 0;
    int attackRange = 0;  // its script knows it as its status value
    CompanionOrder order;

    bool operator==(const MerInfo&) const = default;
};

struct ServantInfo {
    int actorId = -1;
    int hp = 0, maxHp = 0;
    int sp = 0, maxSp = 0;
};

// The player has sent his pet back: there is none until an egg hatches again.
void PutPetIntoEgg();

bool IsMe(int actorId);  // the player's actor has the id of the account
bool IsMyPet(int actorId);
bool IsMyHomunculus(int actorId);
bool IsMyMercenary(int actorId);
bool IsMyServant(int actorId);  // one of the player's three companions
bool IsAllowedAiValue(int value);
constexpr bool IsAiBlocked() { return false; }
