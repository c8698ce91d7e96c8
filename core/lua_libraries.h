// The standard libraries of Lua, made safe for scripts that come as data.
#pragma once

struct lua_State;

enum class LuaLibrary { Base, Io, String, Math, Table };

// Base brings the coroutines and Io the operating system's functions, but none that run programs; every
// function that takes a file name finds it below the client folder alone.
void OpenLuaLibrary(lua_State* state, LuaLibrary library);
