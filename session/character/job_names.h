// What jobs, monsters and NPCs are called, and the names that their sprite files are found by.
#pragma once

#include <string>

void LoadSpriteNames();
void LoadClassNames();
const std::string& GetClassName(int classId);

int GetJobInheritJob(int job);  // whose skills the job has, too
