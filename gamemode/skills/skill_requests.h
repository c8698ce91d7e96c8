// What the player asks the server for about his skills.
#pragma once

// The player's form forbids him skills, but not those of his companions.
bool IsSkillForbidden(int skillId);
void ReportSkillForbidden();
