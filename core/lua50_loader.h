// Loads Lua scripts, including those that were compiled by Lua 5.0.
#pragma once

#include <string_view>

struct lua_State;

// Pushes a compiled script as a function. If that fails, returns false and pushes an error message. The
// script is translated for Lua 5.1, which the game uses and which checks it once more.
bool LoadLua50Chunk(lua_State* state, std::string_view chunk, const char* name);

// Does the same for a file of the game's data, which may be compiled or hold the text of the script.
bool LoadLuaScript(lua_State* state, std::string_view bytes, const char* name);
