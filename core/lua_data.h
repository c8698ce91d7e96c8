// Tables of numbers, texts and truths on their way from one Lua state to another.
#pragma once

struct lua_State;

// Adds what the table on top of one stack holds to the table on top of the other. A function or a table that is
// there already keeps its place, and functions don't come along.
void AddLuaData(lua_State* from, lua_State* to);
