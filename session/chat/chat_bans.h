// The chat bans that the player gave, in memory and in a file.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/clock.h"

struct ChatBanRecord {
    int targetId = 0;
    int targetValue = 0;  // the same id again, by which bans are counted
    std::uint32_t minutes = 0;
    platform::LocalTime givenAt;
    std::string targetName;
    std::string ownName;  // who gave it
};

class ChatBans {
public:
    void Load();
    void Add(int targetId, int minutes);
    void Lift(int targetId, int minutes);  // the latest one, unless it is longer
    int CountOfActor(int actorId) const;   // -1 when he isn't in view
    const std::vector<ChatBanRecord>& All() const { return m_bans; }

private:
    std::vector<ChatBanRecord> m_bans;
};
