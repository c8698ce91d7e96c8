// What players' scripts are for here. Each function answers a question of the game's
// (`core/player_script.h`).
#pragma once

#include <string>

#include "core/byte_reader.h"
#include "player_scripts/lua_room.h"

// The mind of a homunculus or mercenary (`gamemode/companions/companion_letters.h`). Its script runs first,
// and with each later question its function "AI".
std::string ThinkAsCompanion(LuaRoom& room, ByteReader question);

// A file that fills tables and calls one function, whose name is the question (`core/lua_data.h`).
std::string RunSettings(LuaRoom& room, ByteReader question);
