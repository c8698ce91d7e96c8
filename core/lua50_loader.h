// Runs scripts that Lua 5.0 compiled.
#pragma once

#include <string_view>

struct lua_State;

// Pushes such a script as a function, or what is wrong with it. The engine here is Lua 5.1, which gets the
// script in its own words, and looks them over once more.
bool LoadLua50Chunk(lua_State* state, std::string_view chunk, const char* name);

// The same for a file of the game's data, which may as well hold the script's text.
bool LoadLuaScript(lua_State* state, std::string_view bytes, const char* name);
