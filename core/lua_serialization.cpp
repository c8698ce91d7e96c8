/*
 * Turns a Lua table into a flat run of tagged keys and values, and merges such a run into a table
 * of another state. The table {a = 1} becomes Text "a", Number 1, End. Writing and reading recurse
 * in step, with the outermost table at depth 1, and find their table, key and value by their
 * places on the stack. Access is raw, so no metamethod of a script runs on the way.
 */
#include "core/lua_serialization.h"

#include <cmath>
#include <cstdint>
#include <lua.hpp>

#include "core/process_message.h"
#include "platform/child_process.h"

namespace {

// Precedes each value; `End` follows the last entry of a table.
enum class ValueType : std::uint8_t { End, Number, Boolean, Text, Table };

// The largest depth of nested tables. Without a limit, a table that contains itself would never end.
constexpr int kMaxDepth = 4;

// Pushes the table that is stored for the key, or a new one. The new table is stored for the key, too, unless
// a function is stored there.
void PushSubtable(lua_State* state, int table, int key) {
    lua_pushvalue(state, key);
    lua_rawget(state, table);
    if (lua_istable(state, -1)) return;
    const bool isFree = !lua_isfunction(state, -1);
    lua_pop(state, 1);
    lua_newtable(state);
    // The new table then stays only on the stack: its entries are still read, to reach what
    // follows them, and vanish with it.
    if (!isFree) return;
    lua_pushvalue(state, key);
    lua_pushvalue(state, -2);
    lua_rawset(state, table);
}

void SetUnlessTaken(lua_State* state, int table, int key, int value) {
    lua_pushvalue(state, key);
    lua_rawget(state, table);
    const bool isTaken = lua_isfunction(state, -1) || lua_istable(state, -1);
    lua_pop(state, 1);
    if (isTaken) return;
    lua_pushvalue(state, key);
    lua_pushvalue(state, value);
    lua_rawset(state, table);
}

bool PushValue(ValueType type, ByteReader& from, lua_State* to) {
    switch (type) {
        case ValueType::Number: lua_pushnumber(to, from.Get<double>()); break;
        case ValueType::Boolean: lua_pushboolean(to, from.U8()); break;
        case ValueType::Text: {
            const std::string text = ReadText(from);
            lua_pushlstring(to, text.data(), text.size());
            break;
        }
        // Neither `End` nor `Table` can be a key, and `Add` handles tables as values itself.
        default: return false;
    }
    return from.Ok();
}

bool IsPlain(lua_State* state, int index) {
    const int type = lua_type(state, index);
    return type == LUA_TNUMBER || type == LUA_TBOOLEAN || type == LUA_TSTRING;
}

// Lua raises an error when NaN is used as a key to store something.
bool IsValidKey(lua_State* state, int index) {
    return lua_type(state, index) != LUA_TNUMBER || !std::isnan(lua_tonumber(state, index));
}

void Write(lua_State* from, MessageWriter& to, int depth) {
    for (lua_pushnil(from); lua_next(from, -2) != 0; lua_pop(from, 1)) {
        const bool isTable = lua_istable(from, -1);
        if (to.GetBytes().size() > platform::ChildProcess::kMaxMessageSize) {
            // Removes key and value, as the loop's end would have done.
            lua_pop(from, 2);
            return;
        }
        // Decided before the key is written, because a key without a value would shift all that
        // follows.
        if (isTable ? depth == kMaxDepth : !IsPlain(from, -1)) continue;
        // A key of another type writes nothing, so its entry is left out. A plain value completes
        // the entry; only a table goes on.
        if (!WriteLuaValue(from, -2, to) || WriteLuaValue(from, -1, to)) continue;
        to.Add(ValueType::Table);
        Write(from, to, depth + 1);
    }
    to.Add(ValueType::End);
}

bool Add(ByteReader& from, lua_State* to, int depth) {
    // With the table at 5, the key is at 6 and the value at 7, where a nested call finds its own
    // table.
    const int table = lua_gettop(to), key = table + 1;
    for (ValueType type = from.Get<ValueType>(); type != ValueType::End; type = from.Get<ValueType>()) {
        if (!PushValue(type, from, to) || !IsValidKey(to, key)) return false;
        const auto valueType = from.Get<ValueType>();
        if (valueType == ValueType::Table) {
            PushSubtable(to, table, key);
            if (depth == kMaxDepth || !Add(from, to, depth + 1)) return false;
        } else {
            if (!PushValue(valueType, from, to)) return false;
            SetUnlessTaken(to, table, key, key + 1);
        }
        lua_settop(to, table);
    }
    return from.Ok();
}

}  // namespace

bool WriteLuaValue(lua_State* from, int index, MessageWriter& to) {
    switch (lua_type(from, index)) {
        case LUA_TNUMBER:
            to.Add(ValueType::Number);
            to.Add(lua_tonumber(from, index));
            return true;
        case LUA_TBOOLEAN:
            to.Add(ValueType::Boolean);
            to.Add(static_cast<std::uint8_t>(lua_toboolean(from, index)));
            return true;
        case LUA_TSTRING: {
            std::size_t length = 0;
            const char* text = lua_tolstring(from, index, &length);
            to.Add(ValueType::Text);
            to.AddText({text, length});
            return true;
        }
        default: return false;
    }
}

bool PushLuaValue(ByteReader& from, lua_State* to) { return PushValue(from.Get<ValueType>(), from, to); }

void WriteLuaTable(lua_State* from, MessageWriter& to) {
    // Each level holds a key and a value: 8 places for four levels, and 2 to spare.
    luaL_checkstack(from, 2 * kMaxDepth + 2, nullptr);
    Write(from, to, 1);
}

bool MergeLuaTable(ByteReader& from, lua_State* to) {
    const int table = lua_gettop(to);
    luaL_checkstack(to, 4 * kMaxDepth + 4, nullptr);
    const bool isWhole = Add(from, to, 1);
    // Drops what a failed `Add` left behind. Entries merged before the damage stay in the table.
    lua_settop(to, table);
    return isWhole;
}
