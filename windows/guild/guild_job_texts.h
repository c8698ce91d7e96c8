// What a member's job is called: some services have a word of their own for men and for women.
#pragma once

#include <string>

std::string GetGuildJobText(int job, int sex);
