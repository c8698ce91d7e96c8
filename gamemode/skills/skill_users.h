// What the user of any skill shows: an animation, and the name of the skill above the user.
#pragma once

class CGameActor;
class CGameMode;

// Plays the animation from the monster's table of skills. Returns false if the table has none for this skill.
bool PlayMonsterSkillAnimation(CGameActor& monster, int skillId);

// Returns whether users of this skill shout the name of their target instead of the skill's name.
bool ShoutsTargetName(int skillId);
// Shows the shout above the user. Nothing is shown if `value` is negative. If `ShoutsTargetName` is true for
// the skill, `value` has to be the id of the target. Otherwise its exact number doesn't matter.
void ShoutSkill(CGameMode& mode, int skillId, CGameActor* user, int value);

// Calls `PlayMonsterSkillAnimation` for monsters, and `ShoutSkill` for everybody else.
void AnnounceSkillUse(CGameMode& mode, int skillId, CGameActor* user, int value);
