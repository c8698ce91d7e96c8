// The names of jobs, monsters and NPCs, and the names of their sprite files.
#pragma once

#include <string>

void LoadSpriteNames();
void LoadClassNames();
const std::string& GetClassName(int classId);

// Returns an entry of the list of jobs whose skills the player inherits: the player's own job, then all
// earlier ones. Call the Lua function `GetInheritJob` first, which builds this list. `job` is the number of
// the entry, beginning with 1.
int GetJobInheritJob(int job);
