// Who follows a player: his pet, his homunculus, a mercenary.
#pragma once

#include <string>
#include <vector>

#include "shell/packet_ids.h"
#include "world/actors/actor_records.h"
#include "world/space/cells.h"

struct Being;
struct Spell;
class Zone;

enum class CompanionType {
    None = 0,
    Pet = kTypePet,
    Homunculus = kTypeHomunculus,
    Mercenary = kTypeMercenary
};

struct Service {
    CompanionType type = CompanionType::None;
    int ownerId = 0;
    int toldHp = 0;       // what his owner knows
    bool isOver = false;  // it goes at the next step
    // Of players: whom the keeper of animals is to bring
    std::vector<CompanionType> wanted;
};

// What stays of a pet while it is in its egg, and of a homunculus while it is away.
struct Tamed {
    std::string name;
    bool isRenamed = false;
    int hunger = 60, intimacy = 300;
};

void MeetKeeper(Being& player, int npcId);  // keeper.cpp
void AnswerKeeper(Being& player, int npcId, int choice);

Being* FindCompanion(Zone& zone, const Being& owner, CompanionType type);  // companions.cpp
Being& CallCompanion(Zone& zone, const Being& owner, CompanionType type, int job, const std::string& name);
void SendAway(Zone& zone, Being& companion);
bool FeedCompanion(Being& owner, Tamed& tamed, PacketId answer);  // false: the owner has no food

void TellPet(const Being& owner, const Being& pet);          // pets.cpp
void TellServant(const Being& owner, const Being& servant);  // servants.cpp
void HireServant(Zone& zone, Being& owner, CompanionType type);
bool UseServantSkill(Zone& zone, Being& owner, const Spell& spell);  // false: it is none of theirs
