// Returns the name of a guild member's job. In some regional editions of the game, a job has different names
// for men and women.
#pragma once

#include <string>

std::string GetGuildJobText(int job, int sex);
