// Who and what an id belongs to.
#include "session/session.h"

bool CSession::IsSkill291To303(int skillId) { return skillId >= 291 && skillId <= 303; }
