// Who follows a player: his pet, his homunculus, a mercenary.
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
    int sentHp = 0;            // what his owner knows
    bool isDismissed = false;  // it goes at the next step
    // Of players: whom the keeper of animals is to bring
    std::vector<CompanionType> requested;
};

// What stays of a pet while it is in its egg, and of a homunculus while it is away.
struct CompanionRecord {
    std::string name;
    bool isRenamed = false;
    int hunger = 60, intimacy = 300;
};

void StartDialogueWithKeeper(ZoneActor& player, int npcId);  // animal_keeper.cpp
void ChooseKeeperAnswer(ZoneActor& player, int npcId, int choice);

ZoneActor* FindCompanion(Zone& zone, const ZoneActor& owner, CompanionType type);  // companions.cpp
ZoneActor& SpawnCompanion(Zone& zone, const ZoneActor& owner, CompanionType type, int job,
                          const std::string& name);
void DismissCompanion(Zone& zone, ZoneActor& companion);
bool FeedCompanion(ZoneActor& owner, CompanionRecord& record,
                   PacketId answer);  // false: the owner has no food

void SendPet(const ZoneActor& owner, const ZoneActor& pet);          // pets.cpp
void SendServant(const ZoneActor& owner, const ZoneActor& servant);  // servants.cpp
void HireServant(Zone& zone, ZoneActor& owner, CompanionType type);
bool UseServantSkill(Zone& zone, ZoneActor& owner, const Spell& spell);  // false: it is none of theirs
