// The player's quests, and the instance of a dungeon that he waits for or is in.
#pragma once

#include <array>
#include <cstdint>
#include <string>

struct QuestTarget {
    int monsterId = 0;
    int count = 0;
    std::string name;
};

struct QuestRecord {
    int questId = 0;
    int state = 0;             // 1 while active
    std::int64_t endTime = 0;  // seconds since 1970; 0 without an end
    int targetCount = 0;
    std::array<QuestTarget, 3> targets;
};

struct MemorialDungeon {
    bool isShown = false;  // its window: a new map opens it again
    int windowX = -1, windowY = -1;
    int state = 0;  // 0 waiting, 1 running with an end, 2 running
    std::string name;
    int queueNumber = 0;
    std::int64_t time = 0;  // seconds since 1970
    std::int64_t time2 = 0;
};
