// Resets the session and the player's options to their defaults, and loads Lua scripts into the session.
#pragma once

#include <string_view>

#include "session/session.h"
#include "tests/support/client_folder.h"

void ResetSession();

// Runs a script that stands in for the game's Lua data files.
void RunSessionLua(TempClientFolder& folder, std::string_view script);
