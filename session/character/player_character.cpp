// The player's character: name, sex, position and status effects.
#include <algorithm>

#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/status_ids.h"

namespace {

using Name = std::array<char, 64>;

// Scrambles the name, or restores it if it is scrambled. The session doesn't keep the name as plain text.
Name Scramble(const Name& name) {
    Name masked;
    for (std::size_t i = 0; i < name.size(); ++i) masked[i] = static_cast<char>(name[i] ^ (0x5A + 37 * i));
    return masked;
}

}  // namespace

void CSession::SetCharName(std::string_view name) {
    Name plain{};
    std::ranges::copy(name.substr(0, plain.size()), plain.begin());
    m_charName = Scramble(plain);
}

const char* CSession::GetCharName() const {
    // The last byte stays zero, so that even the longest name is zero-terminated.
    static std::array<char, std::tuple_size_v<Name> + 1> shared{};
    std::ranges::copy(Scramble(m_charName), shared.begin());
    return shared.data();
}

void CSession::SetPlayerSex(int sex) { m_sex = m_sex2 = sex & 1; }

int CSession::GetPlayerSex() {
    m_sex = m_sex2;
    return m_sex;
}

void CSession::SetPlayerPos(int x, int y, int direction) {
    m_playerX = x;
    m_playerY = y;
    m_playerDir = direction;
}

bool CSession::HasStatusEffect(IdOf<StatusId> statusId) const {
    const int id = statusId;
    return std::ranges::find(m_statusEffects, id, &TimedStatus::statusId) != m_statusEffects.end();
}

bool CSession::IsChatBanned() const { return HasStatusEffect(kRageStatus); }
bool CSession::IsBarredFromChatRooms() const { return HasStatusEffect(kPlaysDeadStatus); }
