// What is seen of who uses a skill, whatever the skill.
#pragma once

class CGameActor;
class CGameMode;

// A monster moves as its own table has it; false when that has nothing for the skill.
bool PlayMonsterSkillAnimation(CGameActor& monster, int skillId);

// The skill's name over who uses it. `value` below 0: nothing. Those that call their target name the actor of
// that id instead.
bool ShoutsTargetName(int skillId);
void ShoutSkill(CGameMode& mode, int skillId, CGameActor* user, int value);

// The former for monsters, the latter for all others.
void ShowSkillUser(CGameMode& mode, int skillId, CGameActor* user, int value);
