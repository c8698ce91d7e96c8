// The player's quests.
#pragma once

#include <array>
#include <cstdint>
#include <list>
#include <string>

struct QuestTarget {
    int monsterId = 0;
    int count = 0;
    std::string name;
};

struct QuestRecord {
    int questId = 0;
    bool isActive = false;     // If this is false, the player has put the quest aside.
    std::int64_t endTime = 0;  // In seconds since 1970, or 0 if the quest has no time limit.
    int targetCount = 0;
    std::array<QuestTarget, 3> targets;
};

class QuestLog {
public:
    // In the order in which they were added.
    auto begin() const { return m_quests.begin(); }
    auto end() const { return m_quests.end(); }
    int Count() const { return static_cast<int>(m_quests.size()); }
    const QuestRecord* Find(int questId) const;  // Returns null if the player doesn't have this quest.

    QuestRecord& Edit(int questId);  // Returns the quest for a change. Adds it if the player doesn't have it.
    bool Remove(int questId);
    void Assign(std::list<QuestRecord> quests);
    void Clear() { Assign({}); }

    std::uint32_t Revision() const { return m_revision; }  // Each change of the list gives it a new revision.

private:
    std::list<QuestRecord> m_quests;
    std::uint32_t m_revision = 0;
};
