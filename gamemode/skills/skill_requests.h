// The player's requests to use skills.
#pragma once

// Returns true if the player's character is transformed and can't use the skill. Skills of companions are
// always allowed.
bool IsSkillForbidden(int skillId);
void ReportSkillForbidden();
