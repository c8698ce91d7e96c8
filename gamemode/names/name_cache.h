// The names of those whom the player has met on this map. The server tells a name when it is asked.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

using ActorNameLines = std::array<std::string, 4>;  // name, party, guild, position in it

// Actors are known by their ids, characters (of guilds and mail, wherever they are) by ids of their own. No
// name is asked for again within 2.5 seconds, and the answer ends the wait.
class NameCache {
public:
    // --- Actors. Empty names are those that aren't known.
    const std::string& GetActorName(int actorId) const;
    const ActorNameLines& GetActorFullName(int actorId);  // asks for what it doesn't know
    int FindActorIdByName(std::string_view name) const;   // 0: none
    void RequestActorName(int actorId);                   // forgets what was known
    void SetActorName(int actorId, std::string name);     // the other lines stay
    // What is known without having asked: there may be other lines, so whoever shows them still asks.
    void SetPlainName(int actorId, std::string name);
    void SetActorFullName(int actorId, ActorNameLines lines);
    void ForgetActorFullName(int actorId);
    void ForgetFullNames();  // nobody is in sight any more: parties and guilds may change meanwhile

    // --- Characters
    const std::string& GetCachedName(int charId);  // asks for what it doesn't know
    void SetCharName(int charId, std::string name);

    // --- Actors whose names the server marks with a colour
    void MarkName(int actorId, bool isMarked);
    bool IsMarkedNameId(int actorId) const;

private:
    using Requests = std::map<int, std::uint32_t>;  // when, in milliseconds
    static bool BeginRequest(Requests& requests, int id);

    std::map<int, std::string> m_actorNames;
    std::map<int, ActorNameLines> m_fullNames;
    std::map<int, std::string> m_charNames;
    Requests m_actorRequests, m_charRequests;
    std::vector<int> m_markedIds;
};
