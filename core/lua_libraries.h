// The standard libraries of Lua, made safe for scripts that come as data.
#pragma once

#include <string_view>

struct lua_State;

enum class LuaLibrary { Base, String, Math, Table };

// Base brings the coroutines, but nothing that reads files.
void OpenLuaLibrary(lua_State* state, LuaLibrary library);

// Pushes a script as a function, or what is wrong with it. Refuses compiled ones: Lua trusts them, so an
// altered one reads foreign memory or never ends.
bool LoadLuaText(lua_State* state, std::string_view text, const char* name);
int GiveLoadedLua(lua_State* state, bool isLoaded);  // as loaders do: that function, or nil and what is wrong
