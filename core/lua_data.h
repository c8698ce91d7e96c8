// Numbers, texts and truths, and tables of these, on their way from one Lua state to another. Nobody vouches
// for what is read.
#pragma once

struct lua_State;
class ByteReader;
class LetterWriter;

// The value at that place of the stack. False for all but numbers, texts and truths, which leave nothing.
bool WriteLuaValue(lua_State* from, int index, LetterWriter& to);
bool PushLuaValue(ByteReader& from, lua_State* to);

// The table on top of the stack. What isn't plain in it stays behind.
void WriteLuaTable(lua_State* from, LetterWriter& to);
// Adds such a table to the one on top of the stack, where functions and tables that are there keep their
// places. False when it is damaged.
bool AddLuaTable(ByteReader& from, lua_State* to);
