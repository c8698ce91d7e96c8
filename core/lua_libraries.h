// The standard libraries of Lua, made safe for scripts that come as data.
#pragma once

#include <string_view>

struct lua_State;

enum class LuaLibrary { Base, String, Math, Table };

// `Base` contains the coroutines, but no functions that read files. Lists may declare their size in a field
// `n`, as in Lua 5.0: `unpack` and the functions of `Table` use it and keep it up to date.
void OpenLuaLibrary(lua_State* state, LuaLibrary library);

// Pushes a script as a function. If that fails, returns false and pushes an error message. The text may be
// written for Lua 5.0. Compiled scripts are refused, because Lua trusts them: a manipulated one could read
// memory that isn't its own, or never end.
bool LoadLuaText(lua_State* state, std::string_view text, const char* name);
// Returns the same as Lua's own load functions: the loaded function, or nil and the error message.
int PushLoadResult(lua_State* state, bool isLoaded);

// `require` runs each script once, and then always returns the same result. `PushRequiredLua` pushes this
// result, or returns false if the script hasn't run yet. In that case `RunRequiredLua` runs the script, which
// is the function on top of the stack, and replaces it by the result.
bool PushRequiredLua(lua_State* state, const char* script);
void RunRequiredLua(lua_State* state, const char* script);
