// The innkeeper's dialogue, and how far a player has come in her story and in her quest. Also declares the
// functions with which all NPCs talk.
#pragma once

#include <string>

struct ZoneActor;

struct Story {
    enum Part { kNone, kOpening, kWay, kHares, kName };
    Part part = kNone;  // The last part that the player has heard. The innkeeper now waits for an answer.
    int hares = 0;
};

struct HareHunt {
    bool isOn = false;
    int hunted = 0;
};

void StartDialogueWithInnkeeper(ZoneActor& player, int npcId);  // Defined in innkeeper.cpp.
void ChooseInnkeeperAnswer(ZoneActor& player, int npcId, int choice);
void SendDialogueLine(const ZoneActor& player, int npcId, const std::string& line);
// `answers` are separated by colons.
void SendAnswerMenu(const ZoneActor& player, int npcId, const std::string& answers);
void SendCloseButton(const ZoneActor& player, int npcId);

// Defined in quests.cpp. Begins the hunt, or ends it if the player has hunted enough hares.
void TalkAboutHunt(ZoneActor& player, int npcId);
void CountHuntedMonster(ZoneActor& player, int job);
