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
    bool isActive = false;     // else put aside
    std::int64_t endTime = 0;  // seconds since 1970; 0 without an end
    int targetCount = 0;
    std::array<QuestTarget, 3> targets;
};

class QuestLog {
public:
    // In the order in which they came.
    auto begin() const { return m_quests.begin(); }
    auto end() const { return m_quests.end(); }
    int Count() const { return static_cast<int>(m_quests.size()); }
    const QuestRecord* Find(int questId) const;  // null: the player doesn't have it

    QuestRecord& Edit(int questId);  // a new one when the player doesn't have it
    bool Remove(int questId);
    void Assign(std::list<QuestRecord> quests);
    void Clear() { Assign({}); }

    std::uint32_t Revision() const { return m_revision; }  // another one after each change

private:
    std::list<QuestRecord> m_quests;
    std::uint32_t m_revision = 0;
};
