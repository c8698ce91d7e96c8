// What the user of any skill shows: an animation, and the name of the skill above the user.
#pragma once

class CGameActor;
class CGameMode;

// Plays the animation from the monster's table of skills. Returns false if the table has none for this skill.
bool PlayMonsterSkillAnimation(CGameActor& monster, int skillId);

// `ShoutSkill` shows the name of the skill above its user, unless `value` is negative. If `ShoutsTargetName`
// returns true for the skill, `value` has to be the id of the target, whose name is shown instead.
bool ShoutsTargetName(int skillId);
void ShoutSkill(CGameMode& mode, int skillId, CGameActor* user, int value);

// Calls `PlayMonsterSkillAnimation` for monsters, and `ShoutSkill` for everybody else.
void ShowSkillUser(CGameMode& mode, int skillId, CGameActor* user, int value);
