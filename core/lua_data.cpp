/*
 * Copies the table on top of one Lua stack into the table on top of another, merging nested tables
 * by key. Functions and other values that aren't plain stay behind. `Add` walks the source and
 * calls itself for nested tables, with one entry count shared by all levels.
 */
#include "core/lua_data.h"

#include <lua.hpp>

namespace {

constexpr int kMaxDepth = 4;          // a table may hold itself,
constexpr int kMaxEntries = 1000000;  // many times over

bool PushSame(lua_State* from, int index, lua_State* to) {
    switch (lua_type(from, index)) {
        // Numbers are kept away from `lua_tolstring`, which would change a key in place and
        // confuse `lua_next`.
        case LUA_TNUMBER: lua_pushnumber(to, lua_tonumber(from, index)); return true;
        case LUA_TBOOLEAN: lua_pushboolean(to, lua_toboolean(from, index)); return true;
        case LUA_TSTRING: {
            std::size_t length = 0;
            const char* text = lua_tolstring(from, index, &length);
            lua_pushlstring(to, text, length);
            return true;
        }
        default: return false;
    }
}

// Leaves the table's entry for the key on top of the stack: its own table, or a new one. False, and nothing:
// something else is there.
bool PushTableAt(lua_State* state, int table, int key) {
    lua_pushvalue(state, key);
    lua_rawget(state, table);
    if (lua_istable(state, -1)) return true;
    // Only a function blocks the new table; a number or text here is replaced.
    const bool isFree = !lua_isfunction(state, -1);
    lua_pop(state, 1);
    if (!isFree) return false;
    lua_newtable(state);
    lua_pushvalue(state, key);
    lua_pushvalue(state, -2);
    lua_rawset(state, table);
    return true;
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

void Add(lua_State* from, lua_State* to, int depth, int& entries) {
    const int table = lua_gettop(to);
    for (lua_pushnil(from); lua_next(from, -2) != 0; lua_pop(from, 1)) {
        if (++entries > kMaxEntries) {
            // Drops key and value. The count stays above the limit, so each outer level stops at
            // its next entry too.
            lua_pop(from, 2);
            return;
        }
        if (!PushSame(from, -2, to)) continue;
        const int key = table + 1;
        if (lua_istable(from, -1)) {
            // The outermost table has depth 1, so tables at depth 5 are dropped, which ends
            // self-reference.
            if (depth < kMaxDepth && PushTableAt(to, table, key)) Add(from, to, depth + 1, entries);
        } else if (PushSame(from, -1, to)) {
            SetUnlessTaken(to, table, key, key + 1);
        }
        lua_settop(to, table);
    }
}

}  // namespace

void AddLuaData(lua_State* from, lua_State* to) {
    int entries = 0;
    // Each level keeps a key and a table on this stack while deeper ones run.
    luaL_checkstack(to, 4 * kMaxDepth + 4, nullptr);
    Add(from, to, 1, entries);
}
