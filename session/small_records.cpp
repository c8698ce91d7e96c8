// Quests, the shop search, and the delays that the server sets for actors.
#include <algorithm>

#include "session/quest_state.h"
#include "session/session.h"
#include "session/trade_records.h"

void CSession::ClearQuestList() { m_questList.clear(); }

bool CSession::SetQuestState(int questId, int state) {
    const auto found = std::ranges::find(m_questList, questId, &QuestRecord::questId);
    if (found != m_questList.end()) {
        found->state = state;
        return false;
    }
    QuestRecord& quest = m_questList.emplace_back();
    quest.questId = questId;
    quest.state = state;
    return true;
}

void CSession::ClearStoreSearch() { m_storeSearch = {}; }

void CSession::ClearStoreSearchResults() {
    m_storeSearch.results.clear();
    m_storeSearch.hasMore = false;
    m_storeSearch.ownerKey = m_storeSearch.x = m_storeSearch.y = -1;
}

void CSession::SetActorDelay(int actorId, int milliseconds) { m_actorDelays[actorId] = milliseconds; }

int CSession::GetActorDelay(int actorId) const {
    const auto found = m_actorDelays.find(actorId);
    return found == m_actorDelays.end() ? -1 : found->second;
}
