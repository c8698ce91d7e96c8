// The standard libraries of Lua, made safe for scripts that come as data.
#pragma once

#include <string_view>

struct lua_State;

enum class LuaLibrary { Base, String, Math, Table };

// Base brings the coroutines, but nothing that reads files. Lists may tell their size by a field `n`, as in
// Lua 5.0: `unpack` and the functions of Table heed it, and keep it up to date.
void OpenLuaLibrary(lua_State* state, LuaLibrary library);

// Pushes a script as a function, or what is wrong with it. It may be in the words of Lua 5.0. Refuses
// compiled ones: Lua trusts them, so an altered one reads foreign memory or never ends.
bool LoadLuaText(lua_State* state, std::string_view text, const char* name);
int GiveLoadedLua(lua_State* state, bool isLoaded);  // as loaders do: that function, or nil and what is wrong

// `require` runs a script once, and gives its result each time. The first pushes that result, if there is
// one; else the second runs the script, which is the function on top of the stack, and leaves the result
// there.
bool PushRequiredLua(lua_State* state, const char* script);
void RunRequiredLua(lua_State* state, const char* script);
