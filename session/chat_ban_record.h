// A chat ban that was given, as the log "ProhibitionLog.gd" keeps it.
#pragma once

#include <cstdint>
#include <string>

struct ChatBanRecord {
    int m_targetId = 0;
    int m_targetValue = 0;  // the same id again, by which bans are counted
    std::uint32_t m_minutes = 0;
    int m_date = 0;  // year * 65536 + month * 256 + day
    int m_time = 0;  // hour * 65536 + minute * 256 + second
    std::string m_targetName;
    std::string m_ownName;  // who gave it
};
