// The picture of a skill; one that the game doesn't have gets that of another.
#pragma once

#include "ui/window.h"

struct SkillInfo;

CBitmapRes* GetSkillIcon(const SkillInfo& skill);  // null: there is none at all

// The points that a skill costs at that level: "Sp : 12".
std::string GetSkillCost(const SkillInfo& skill, int level);
