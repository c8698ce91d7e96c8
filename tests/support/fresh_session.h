// The one session with the player's options as new, and the Lua data files as a test wants them.
#pragma once

#include <string_view>

#include "session/session.h"
#include "tests/support/client_folder.h"

void ResetSession();

// Defines what a test needs of the Lua data files.
void RunSessionLua(ClientFolder& folder, std::string_view script);
