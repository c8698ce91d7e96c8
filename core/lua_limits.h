// What a script of a player's can make last for ever within one call of a library function, where no limit of
// its time reaches.
#pragma once

struct lua_State;

// Puts functions that refuse such calls in front of the libraries', once these are open.
void LimitLuaLibraries(lua_State* state);
