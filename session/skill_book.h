// The skills of the player, his guild and his companions.
#pragma once

#include <list>

#include "session/skill_info.h"

class SkillBook {};
