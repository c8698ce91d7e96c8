// The functions that the Lua data files call while they run.
#pragma once

struct lua_State;
class LuaGame;

// Registers the functions as globals of the state. They call `game` for everything that concerns the game.
void LuaRegisterFunctions(lua_State* state, LuaGame* game);
