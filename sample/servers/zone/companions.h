// The companions of players: pets, homunculi and mercenaries.
#pragma once

#include <string>
#include <vector>

#include "shell/packet_ids.h"
#include "world/actors/actor_records.h"
#include "world/space/cells.h"

struct ZoneActor;
struct Spell;
class Zone;

enum class CompanionType {
    None = 0,
    Pet = kTypePet,
    Homunculus = kTypeHomunculus,
    Mercenary = kTypeMercenary
};

struct CompanionState {
    CompanionType type = CompanionType::None;
    int ownerId = 0;
    int sentHp = 0;            // The HP that were last sent to the owner.
    bool isDismissed = false;  // If set, the next call of `Step` in companions.cpp removes the companion.
    // Only for players: the companions that the animal keeper brings with the next call of `Step` in
    // animal_keeper.cpp.
    std::vector<CompanionType> requested;
};

// What is kept of a pet while it is in its egg, and of a homunculus while it is away.
struct CompanionRecord {
    std::string name;
    bool isRenamed = false;
    int hunger = 60, intimacy = 300;
};

void StartDialogueWithKeeper(ZoneActor& player, int npcId);  // Defined in animal_keeper.cpp.
void ChooseKeeperAnswer(ZoneActor& player, int npcId, int choice);

// Defined in companions.cpp. Returns null if the owner has no such companion.
ZoneActor* FindCompanion(Zone& zone, const ZoneActor& owner, CompanionType type);
ZoneActor& SpawnCompanion(Zone& zone, const ZoneActor& owner, CompanionType type, int job,
                          const std::string& name);
void DismissCompanion(Zone& zone, ZoneActor& companion);
// Feeds the pet or homunculus with an item of its owner. Reports the result to the owner in a packet with the
// id `answer`. Returns false if the owner has no food.
bool FeedCompanion(ZoneActor& owner, CompanionRecord& record, PacketId answer);

void SendPet(const ZoneActor& owner, const ZoneActor& pet);          // Defined in pets.cpp.
void SendServant(const ZoneActor& owner, const ZoneActor& servant);  // Defined in servants.cpp.
void HireServant(Zone& zone, ZoneActor& owner, CompanionType type);
// Returns false if the skill belongs to no homunculus or mercenary.
bool UseServantSkill(Zone& zone, ZoneActor& owner, const Spell& spell);
