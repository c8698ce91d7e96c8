// The icon and the cost of a skill, for all windows that show skills.
#pragma once

#include "ui/window.h"

struct SkillInfo;

// If the skill has no icon, returns that of another skill, or null if that is missing, too.
CBitmapRes* GetSkillIcon(const SkillInfo& skill);

// Returns what the skill costs at this level, such as "Sp : 12".
std::string GetSkillCost(const SkillInfo& skill, int level);
