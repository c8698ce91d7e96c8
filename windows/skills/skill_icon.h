// The icon and the cost of a skill, for all windows that show skills.
#pragma once

#include "ui/window.h"

struct SkillInfo;

// Returns the skill's icon, or a substitute if the skill has none. Returns null if the substitute is missing,
// too.
CBitmapRes* GetSkillIcon(const SkillInfo& skill);

// Returns what the skill costs at this level, such as "Sp : 12".
std::string GetSkillCost(const SkillInfo& skill, int level);
