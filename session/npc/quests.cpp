/*
 * Keeps quest records in a list that is searched by id, and takes a new revision whenever records
 * are replaced, removed or handed out for editing.
 */
#include "session/npc/quests.h"

#include <algorithm>
#include <utility>

#include "session/revision.h"

const QuestRecord* QuestLog::Find(int questId) const {
    const auto quest = std::ranges::find(m_quests, questId, &QuestRecord::questId);
    return quest == m_quests.end() ? nullptr : &*quest;
}

// Adds a record if the id is new. The revision changes before the caller writes anything through
// the reference.
QuestRecord& QuestLog::Edit(int questId) {
    m_revision = NextRevision();
    const auto quest = std::ranges::find(m_quests, questId, &QuestRecord::questId);
    if (quest != m_quests.end()) return *quest;
    m_quests.emplace_back().questId = questId;
    return m_quests.back();
}

bool QuestLog::Remove(int questId) {
    // An unknown id removes nothing and leaves the revision alone.
    if (std::erase_if(m_quests, [questId](const QuestRecord& quest) { return quest.questId == questId; }) ==
        0)
        return false;
    m_revision = NextRevision();
    return true;
}

void QuestLog::Assign(std::list<QuestRecord> quests) {
    m_quests = std::move(quests);
    m_revision = NextRevision();
}
