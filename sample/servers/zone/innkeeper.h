// What the innkeeper has begun with a player: a story, and a hunt.
#pragma once

#include <string>

struct ZoneActor;

struct Story {
    enum Part { kNone, kOpening, kWay, kHares, kName };
    Part part = kNone;  // after which she waits for him
    int hares = 0;
};

struct HareHunt {
    bool isOn = false;
    int hunted = 0;
};

void StartDialogueWithInnkeeper(ZoneActor& player, int npcId);  // innkeeper.cpp
void ChooseInnkeeperAnswer(ZoneActor& player, int npcId, int choice);
void SendDialogueLine(const ZoneActor& player, int npcId, const std::string& line);
void SendAnswerMenu(const ZoneActor& player, int npcId, const std::string& answers);  // with ":" between them
void SendCloseButton(const ZoneActor& player, int npcId);

void TalkAboutHunt(ZoneActor& player,
                   int npcId);  // quests.cpp: begins it, or ends it when he has hunted enough
void CountHuntedMonster(ZoneActor& player, int job);
