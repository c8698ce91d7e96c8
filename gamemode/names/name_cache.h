// The names of the actors and characters that the player has met on this map. The server only sends a name on
// request.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

using ActorNameLines = std::array<std::string, 4>;  // Name, party, guild, rank in the guild.

// Characters have other ids than actors. Guilds and crafted items contain the ids of characters, who may be
// anywhere or offline. A name isn't requested again within 2.5 seconds, unless the response has arrived.
class NameCache {
public:
    // --- Actors. Unknown names are empty

    const std::string& GetActorName(int actorId) const;
    // Requests the lines from the server if they are unknown.
    const ActorNameLines& GetActorFullName(int actorId);
    int FindActorIdByName(std::string_view name) const;  // Returns 0 if there is none.
    // Requests all lines of the actor from the server, and clears those that are known.
    void RequestActorName(int actorId);
    // Stores the name. The lines with the party, the guild and the rank stay as they are.
    void SetActorName(int actorId, std::string name);
    // Stores a name that came without a request. There may be more lines, so `GetActorFullName` still
    // requests them.
    void SetPlainName(int actorId, std::string name);
    void SetActorFullName(int actorId, ActorNameLines lines);
    void ForgetActorFullName(int actorId);
    // Call this when all actors have left the view, because their parties and guilds may change meanwhile.
    void ForgetFullNames();

    // --- Characters

    // Requests the name from the server if it is unknown, and returns an empty one until then. Takes the id
    // of a character, not of an actor.
    const std::string& GetCachedName(int charId);
    void SetCharName(int charId, std::string name);

    // --- Actors whose names the server highlights
    void MarkName(int actorId, bool isMarked);
    bool IsMarkedNameId(int actorId) const;

private:
    using Requests = std::map<int, std::uint32_t>;  // When the last request was sent, in milliseconds.
    static bool BeginRequest(Requests& requests, int id);

    std::map<int, std::string> m_actorNames;
    std::map<int, ActorNameLines> m_fullNames;
    std::map<int, std::string> m_charNames;
    Requests m_actorRequests, m_charRequests;
    std::vector<int> m_markedIds;
};
