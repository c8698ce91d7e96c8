// Who and what an actor or an id belongs to.
#include "session/neighbours.h"
#include "session/session.h"

namespace {

bool IsBetween(int value, int first, int last) { return value >= first && value <= last; }

}  // namespace

bool CSession::IsSkill291To303(int skillId) { return IsBetween(skillId, 291, 303); }

bool CSession::IsMyGuildId(int guildId) {
    return guildId != 0 && guildId == GetSessionGame().PlayerGuildId();
}
