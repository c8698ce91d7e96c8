// Copies numbers, strings, booleans and tables of these from one Lua state to another. The data is untrusted.
#pragma once

struct lua_State;
class ByteReader;
class MessageWriter;

// Writes the value at an index of the stack. If it isn't a number, string or boolean, returns false and
// writes nothing.
bool WriteLuaValue(lua_State* from, int index, MessageWriter& to);
bool PushLuaValue(ByteReader& from, lua_State* to);

// Writes the table on top of the stack. Leaves out entries that aren't numbers, strings, booleans or tables.
void WriteLuaTable(lua_State* from, MessageWriter& to);
// Adds the entries of a written table to the table on top of the stack. Functions that exist there aren't
// replaced, and tables that exist there are merged. Returns false if the data is damaged.
bool MergeLuaTable(ByteReader& from, lua_State* to);
