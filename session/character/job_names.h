// The names of jobs, monsters and NPCs, and the names of their sprite files.
#pragma once

#include <string>

void LoadSpriteNames();
void LoadClassNames();
const std::string& GetClassName(int classId);

// Returns a job whose skills the player inherits. `job` is an index into the list that the Lua function
// `GetInheritJob` has built last.
int GetJobInheritJob(int job);
