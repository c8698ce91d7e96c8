// Returns the name of a guild member's job. Some services have different names for men and women.
#pragma once

#include <string>

std::string GetGuildJobText(int job, int sex);
