// The functions that the Lua data files call while they run.
#pragma once

struct lua_State;
class LuaGame;

// Makes them globals of the state; `game` answers what they ask.
void LuaRegisterFunctions(lua_State* state, LuaGame* game);
