// Quests, and the delays that the server sets for actors.
#include <algorithm>

#include "session/quest_state.h"
#include "session/session.h"

// Empties the quests only; the delays in m_actorDelays stay.
void CSession::ClearQuestList() { m_questList.clear(); }

// Returns true only if the quest is new. A known id keeps its one record and just changes state.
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

void CSession::SetActorDelay(int actorId, int milliseconds) { m_actorDelays[actorId] = milliseconds; }

// Returns -1 for an actor without an entry, which differs from a stored delay of 0.
int CSession::GetActorDelay(int actorId) const {
    const auto found = m_actorDelays.find(actorId);
    return found == m_actorDelays.end() ? -1 : found->second;
}
