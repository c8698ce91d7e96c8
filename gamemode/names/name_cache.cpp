/*
 * Stores names by id and asks the server for missing ones, while the caller goes on with an empty
 * result. A lookup notes when it sent its request, and the setters store the reply and drop that
 * note. Nothing informs the callers of a reply, so they have to look the name up again. Plain
 * names and full lines are in separate maps, so forgetting the lines leaves the plain names
 * available.
 */
#include "gamemode/names/name_cache.h"

#include <algorithm>

#include "platform/clock.h"
#include "replay/replay_mgr.h"
#include "shell/packet_writer.h"

namespace {

constexpr std::uint32_t kRequestPause = 2500;
const std::string kUnknown;

}  // namespace

const std::string& NameCache::GetActorName(int actorId) const {
    const auto found = m_actorNames.find(actorId);
    return found == m_actorNames.end() ? kUnknown : found->second;
}

const ActorNameLines& NameCache::GetActorFullName(int actorId) {
    const auto found = m_fullNames.find(actorId);
    // An empty first line counts as unknown, because RequestActorName stores such a blank entry
    // while it waits.
    if (found != m_fullNames.end() && !found->second[0].empty()) return found->second;
    // In a replay, no server answers, so the plain name is used.
    if (GetReplayMgr().IsInPlayback()) {
        ActorNameLines& lines = m_fullNames[actorId];
        lines[0] = GetActorName(actorId);
        return lines;
    }
    // Repeats the request after a while, because the response may never come.
    RequestActorName(actorId);
    return m_fullNames[actorId];
}

int NameCache::FindActorIdByName(std::string_view name) const {
    // The map is searched in the order of its keys, so the lowest id wins if several actors share
    // a name.
    const auto found = std::ranges::find(m_actorNames, name,
                                         [](const auto& entry) -> std::string_view { return entry.second; });
    return found == m_actorNames.end() ? 0 : found->first;
}

// Returns false if the id is 0, or if the last request may still be answered.
bool NameCache::BeginRequest(Requests& requests, int id) {
    if (id == 0) return false;
    const std::uint32_t now = timeGetTime();
    // For a known id, try_emplace keeps the old time. After a request at 10000, a call at 12000 is
    // refused, as 2000 is less than 2500. A call at 12500 is allowed and restarts the pause. The
    // unsigned difference stays right when the clock wraps to 0.
    const auto [request, isNew] = requests.try_emplace(id, now);
    if (!isNew && now - request->second < kRequestPause) return false;
    request->second = now;
    return true;
}

void NameCache::RequestActorName(int actorId) {
    if (!BeginRequest(m_actorRequests, actorId)) return;
    PacketWriter(kAskActorName).U32(actorId).Send();
    m_fullNames[actorId] = {};
    MarkName(actorId, false);
}

void NameCache::SetActorName(int actorId, std::string name) {
    m_fullNames[actorId][0] = name;
    // Keep the request if the actor has no name. Otherwise it would be sent again in each frame.
    if (!name.empty()) m_actorRequests.erase(actorId);
    SetPlainName(actorId, std::move(name));
}

void NameCache::SetPlainName(int actorId, std::string name) { m_actorNames[actorId] = std::move(name); }

void NameCache::ForgetActorFullName(int actorId) { m_fullNames.erase(actorId); }
void NameCache::ForgetFullNames() { m_fullNames.clear(); }

void NameCache::SetActorFullName(int actorId, ActorNameLines lines) {
    // The lines are copied, because SetActorName still needs the first one to fill the plain name
    // and end the request.
    m_fullNames[actorId] = lines;
    SetActorName(actorId, std::move(lines[0]));
}

const std::string& NameCache::GetCachedName(int charId) {
    const auto found = m_charNames.find(charId);
    if (found != m_charNames.end()) return found->second;
    if (BeginRequest(m_charRequests, charId)) {
        PacketWriter(kAskCharacterName).U32(charId).Send();
    }
    return kUnknown;
}

void NameCache::SetCharName(int charId, std::string name) {
    // An empty name is stored too and then counts as known, so it isn't requested again.
    m_charNames[charId] = std::move(name);
    m_charRequests.erase(charId);
}

void NameCache::MarkName(int actorId, bool isMarked) {
    std::erase(m_markedIds, actorId);
    if (isMarked) m_markedIds.push_back(actorId);
}

bool NameCache::IsMarkedNameId(int actorId) const {
    return std::ranges::find(m_markedIds, actorId) != m_markedIds.end();
}
