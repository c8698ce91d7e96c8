// Those whose chat lines and whispers the player doesn't want to see.
#include <algorithm>

#include "session/session.h"

namespace {

// Erases at most the first match. A value that was added twice is therefore still ignored after
// one removal.
template <typename List, typename Value>
void RemoveFirst(List& list, const Value& value) {
    const auto found = std::ranges::find(list, value);
    // Erasing the end iterator is undefined, so a value that isn't in the list must be caught
    // here.
    if (found != list.end()) list.erase(found);
}

}  // namespace

void CSession::AddChatIgnoreId(int actorId) { m_chatIgnoreIds.push_back(actorId); }

void CSession::RemoveChatIgnoreId(int actorId) { RemoveFirst(m_chatIgnoreIds, actorId); }

bool CSession::IsIgnoredId(int actorId) const {
    return std::ranges::find(m_chatIgnoreIds, actorId) != m_chatIgnoreIds.end();
}

void CSession::ClearChatIgnoreIds() { m_chatIgnoreIds.clear(); }

void CSession::AddIgnoreName(std::string_view name) { m_ignoreNames.emplace_back(name); }

void CSession::RemoveIgnoreName(std::string_view name) { RemoveFirst(m_ignoreNames, name); }

// The comparison is exact, including upper and lower case, and it scans the list from the front on
// each call.
bool CSession::IsIgnoredName(std::string_view name) const {
    return std::ranges::find(m_ignoreNames, name) != m_ignoreNames.end();
}

void CSession::ClearIgnoreNames() { m_ignoreNames.clear(); }
