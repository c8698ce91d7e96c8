// A member of the party, or a friend.
#pragma once

#include <cstdint>
#include <string>

struct PartyMemberInfo {
    int m_isValid = 0;  // 0 in the empty record that a look-up gives when nobody matches
    int m_accountId = 0;
    int m_charId = 0;
    std::string m_name;
    std::string m_mapName;
    int m_role = 0;     // 0 is the party's leader
    int m_offline = 0;  // 0 while on line
    std::uint32_t m_color = 0;
};
