// The names of jobs, monsters and NPCs, and the names of their sprite files.
#pragma once

#include <string>

void LoadSpriteNames();
void LoadClassNames();
const std::string& GetClassName(int classId);

// Returns one of the jobs whose skills the player inherits. The Lua function `GetInheritJob` builds the list
// of these jobs, so call it before. `job` is an index into that list, beginning at 1.
int GetJobInheritJob(int job);
