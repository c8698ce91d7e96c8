// Runs the two kinds of scripts that players can add. Each function returns the response to a request of the
// game (see `core/player_script.h`).
#pragma once

#include <string>

#include "core/byte_reader.h"
#include "player_scripts/lua_sandbox.h"

// Runs the AI of a homunculus or mercenary (see `gamemode/companions/companion_messages.h`). The first call
// runs the script itself, all others call its function "AI".
std::string RunCompanionScript(LuaSandbox& sandbox, ByteReader question);

// Runs a settings file. The request contains only the name of a function of the game that the file may call.
// The response contains these calls and the tables that the file has filled (see `core/lua_serialization.h`).
std::string RunSettingsScript(LuaSandbox& sandbox, ByteReader question);
