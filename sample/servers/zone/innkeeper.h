// What the innkeeper has begun with a player: a story, and a hunt.
#pragma once

#include <string>

struct Being;

struct Story {
    enum Part { kNone, kOpening, kWay, kHares, kName };
    Part part = kNone;  // after which she waits for him
    int hares = 0;
};

struct HareHunt {
    bool isOn = false;
    int hunted = 0;
};

void MeetInnkeeper(Being& player, int npcId);  // stories.cpp
void AnswerInnkeeper(Being& player, int npcId, int choice);
void Say(const Being& player, int npcId, const std::string& line);
void OfferAnswers(const Being& player, int npcId, const std::string& answers);  // with ":" between them
void EndTalk(const Being& player, int npcId);

void AskForHunt(Being& player, int npcId);  // quests.cpp: begins it, or ends it when he has hunted enough
void CountHunted(Being& player, int job);
