// The chat bans that the player has given to others, in memory and in a file.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/clock.h"

struct ChatBanRecord {
    int targetId = 0;
    // The same id as `targetId`, because the format of the file contains the id twice.
    int targetValue = 0;
    std::uint32_t minutes = 0;
    platform::LocalTime givenAt;
    std::string targetName;
    std::string bannedBy;  // The player who has given the ban.
};

class ChatBans {
public:
    void Load();
    void Add(int targetId, int minutes);
    // Removes the latest ban of this target, unless it is longer than `minutes`. Tells the player the result.
    void RemoveLatestBan(int targetId, int minutes);
    int CountBansOf(int actorId) const;  // Returns -1 if the actor isn't in view.
    const std::vector<ChatBanRecord>& All() const { return m_bans; }

private:
    std::vector<ChatBanRecord> m_bans;
};
