#include "core/lua_libraries.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <lua.hpp>

#include "core/lua50_syntax.h"

namespace {

constexpr char kRequired[] = "required scripts";  // Name of the table with the results of required scripts.

void Open(lua_State* state, lua_CFunction open, const char* name) {
    lua_pushcfunction(state, open);
    lua_pushstring(state, name);
    lua_call(state, 1, 0);
}

// --- Load functions of the base library
//
// They replace Lua's own functions, which would also accept compiled scripts. An error leaves a function
// without calling destructors, so no C++ object may exist where an error can occur.

int LoadString(lua_State* state) {
    std::size_t length = 0;
    const char* text = luaL_checklstring(state, 1, &length);
    return PushLoadResult(state, LoadLuaText(state, {text, length}, luaL_optstring(state, 2, text)));
}

// Lua arguments: (function, name). Loads a script from pieces. The function returns one piece each time it is
// called, and nothing at the end.
int Load(lua_State* state) {
    luaL_checktype(state, 1, LUA_TFUNCTION);
    const char* name = luaL_optstring(state, 2, "=(load)");
    lua_pushliteral(state, "");
    for (;;) {
        lua_pushvalue(state, 1);
        lua_call(state, 0, 1);
        if (lua_isstring(state, -1) == 0 || lua_objlen(state, -1) == 0) break;
        lua_concat(state, 2);
    }
    lua_pop(state, 1);
    std::size_t length = 0;
    const char* text = lua_tolstring(state, -1, &length);
    return PushLoadResult(state, LoadLuaText(state, {text, length}, name));
}

// Returns the size that a list declares in its field `n`, as lists in Lua 5.0 may do. Returns -1 if the first
// argument isn't a list with a valid size.
int GetDeclaredSize(lua_State* state) {
    if (!lua_istable(state, 1)) return -1;
    lua_pushliteral(state, "n");
    lua_rawget(state, 1);
    const double size = lua_type(state, -1) == LUA_TNUMBER ? lua_tonumber(state, -1) : -1;
    lua_pop(state, 1);
    return size >= 0 && size < std::numeric_limits<int>::max() ? static_cast<int>(size) : -1;
}

int SetDeclaredSize(lua_State* state, int size) {
    lua_pushinteger(state, size);
    lua_setfield(state, 1, "n");
    return 0;
}

// Lua arguments: (list, first, last). Replaces the original function, which mistakes a very large range for a
// small one and then writes past the end of its stack.
int Unpack(lua_State* state) {
    luaL_checktype(state, 1, LUA_TTABLE);
    const int told = GetDeclaredSize(state), size = told >= 0 ? told : static_cast<int>(lua_objlen(state, 1));
    const std::int64_t first = luaL_optint(state, 2, 1);
    const std::int64_t last = luaL_opt(state, luaL_checkint, 3, size);
    const std::int64_t count = std::max<std::int64_t>(last - first + 1, 0);
    if (count > LUAI_MAXCSTACK || lua_checkstack(state, static_cast<int>(count)) == 0)
        return luaL_error(state, "too many results to unpack");
    for (std::int64_t i = first; i <= last; ++i) lua_rawgeti(state, 1, static_cast<int>(i));
    return static_cast<int>(count);
}

// Lua arguments: (action, size in KB). Older scripts pass only a number. Then garbage is collected if Lua
// uses at least this many KB of memory.
int CollectGarbage(lua_State* state) {
    if (lua_type(state, 1) == LUA_TNUMBER) {
        if (lua_gc(state, LUA_GCCOUNT, 0) >= lua_tonumber(state, 1)) lua_gc(state, LUA_GCCOLLECT, 0);
        return 0;
    }
    lua_pushvalue(state, lua_upvalueindex(1));
    lua_insert(state, 1);
    lua_call(state, lua_gettop(state) - 1, LUA_MULTRET);
    return lua_gettop(state);
}

int GetLoopIterator(lua_State* state) {
    lua_settop(state, 4);
    lua_remove(state, 1);
    if (lua_istable(state, 1) && luaL_getmetafield(state, 1, "__call") == 0) {
        lua_pushvalue(state, 1);
        lua_replace(state, 2);
        lua_getglobal(state, "next");
        lua_replace(state, 1);
    }
    lua_settop(state, 3);
    return 3;
}

// Lua arguments: (list, size). Older scripts shorten lists with this function.
int SetListSize(lua_State* state) {
    luaL_checktype(state, 1, LUA_TTABLE);
    const auto size = static_cast<std::size_t>(std::max(luaL_checkint(state, 2), 0));
    if (GetDeclaredSize(state) >= 0) return SetDeclaredSize(state, static_cast<int>(size));
    for (std::size_t i = lua_objlen(state, 1); i > size; --i) {
        lua_pushnil(state);
        lua_rawseti(state, 1, static_cast<int>(i));
    }
    return 0;
}

// --- List functions that respect a declared size
//
// Upvalue 1 is the original function. It handles lists without a declared size. It is called directly, not
// through Lua, so that errors name the line of the script.

int CallOriginal(lua_State* state) { return lua_tocfunction(state, lua_upvalueindex(1))(state); }

template <int (*kFunction)(lua_State* state, int size)>
int UseDeclaredSize(lua_State* state) {
    const int size = GetDeclaredSize(state);
    return size >= 0 ? kFunction(state, size) : CallOriginal(state);
}

void CopyEntry(lua_State* state, int from, int to, int toList = 1) {
    lua_rawgeti(state, 1, from);
    lua_rawseti(state, toList, to);
}

int GetListSize(lua_State* state, int size) {
    lua_pushinteger(state, size);
    return 1;
}

// Lua arguments: (list, value) or (list, position, value).
int InsertEntry(lua_State* state, int size) {
    const int end = size + 1, arguments = lua_gettop(state) == 2 ? 2 : 3;
    const int place = arguments == 2 ? end : luaL_checkint(state, 2);
    lua_settop(state, arguments);
    for (int i = end; i > place; --i) CopyEntry(state, i - 1, i);
    lua_rawseti(state, 1, place);
    return SetDeclaredSize(state, std::max(end, place));
}

// Lua arguments: (list, position).
int RemoveEntry(lua_State* state, int size) {
    const int place = luaL_optint(state, 2, size);
    if (place < 1 || place > size) return 0;
    lua_rawgeti(state, 1, place);
    for (int i = place; i < size; ++i) CopyEntry(state, i + 1, i);
    lua_pushnil(state);
    lua_rawseti(state, 1, size);
    SetDeclaredSize(state, size - 1);
    return 1;
}

// Lua arguments: (list, separator, first, last).
int JoinEntries(lua_State* state, int size) {
    if (lua_isnoneornil(state, 4)) {
        lua_settop(state, 3);
        lua_pushinteger(state, size);
    }
    return CallOriginal(state);
}

// Lua arguments: (list, order). Sorts only the entries within the size that the list declares in its field
// `n`. They are copied to a new list, sorted there, and copied back. While the original function sorts, the
// stack must hold only its arguments. So there is no place for the original list on the stack, and it is kept
// as the metatable of the copy.
int SortEntries(lua_State* state, int size) {
    lua_settop(state, 2);
    lua_createtable(state, size, 0);
    for (int i = 1; i <= size; ++i) CopyEntry(state, i, i, 3);
    lua_pushvalue(state, 1);
    lua_setmetatable(state, 3);
    lua_replace(state, 1);
    CallOriginal(state);
    lua_settop(state, 2);
    lua_getmetatable(state, 1);
    for (int i = 1; i <= size; ++i) CopyEntry(state, i, i, 3);
    return 0;
}

// Lua arguments: (list, function). Calls the function for each entry until it returns a value.
int ForEachEntry(lua_State* state, int size) {
    luaL_checktype(state, 2, LUA_TFUNCTION);
    for (int i = 1; i <= size; ++i) {
        lua_pushvalue(state, 2);
        lua_pushinteger(state, i);
        lua_rawgeti(state, 1, i);
        lua_call(state, 2, 1);
        if (!lua_isnil(state, -1)) return 1;
        lua_pop(state, 1);
    }
    return 0;
}

constexpr luaL_Reg kListFunctions[] = {
    {"getn", UseDeclaredSize<GetListSize>},   {"insert", UseDeclaredSize<InsertEntry>},
    {"remove", UseDeclaredSize<RemoveEntry>}, {"concat", UseDeclaredSize<JoinEntries>},
    {"sort", UseDeclaredSize<SortEntries>},   {"foreachi", UseDeclaredSize<ForEachEntry>},
};

}  // namespace

bool LoadLuaText(lua_State* state, std::string_view text, const char* name) {
    // Some editors write a byte order mark at the beginning of each file. Skip it.
    constexpr std::string_view kUtf8Mark = "\xEF\xBB\xBF";
    if (text.starts_with(kUtf8Mark)) text.remove_prefix(kUtf8Mark.size());
    // The first line may name the program that runs the script. Skip it.
    if (text.starts_with('#')) text.remove_prefix(std::min(text.find_first_of("\r\n"), text.size()));
    if (text.starts_with(LUA_SIGNATURE[0])) {
        lua_pushliteral(state, "compiled scripts are not read");
        return false;
    }
    const auto load = [&](const std::string& words) {
        return luaL_loadbuffer(state, words.data(), words.size(), name) == 0;
    };
    if (load(ConvertToLua51(text, true))) return true;
    // The error message may quote the code that the conversion has inserted for loops. So load the script
    // again without this code, to get a message that fits the script.
    lua_pop(state, 1);
    return load(ConvertToLua51(text, false));
}

bool PushRequiredLua(lua_State* state, const char* script) {
    luaL_findtable(state, LUA_REGISTRYINDEX, kRequired, 0);
    lua_getfield(state, -1, script);
    lua_remove(state, -2);
    if (!lua_isnil(state, -1)) return true;
    lua_pop(state, 1);
    return false;
}

void RunRequiredLua(lua_State* state, const char* script) {
    luaL_findtable(state, LUA_REGISTRYINDEX, kRequired, 0);
    lua_insert(state, -2);
    // The script may require itself. Until it has run, its result is `true`.
    lua_pushboolean(state, 1);
    lua_setfield(state, -3, script);
    if (lua_pcall(state, 0, 1, 0) != 0) {
        lua_pushnil(state);
        lua_setfield(state, -3, script);
        lua_error(state);
    }
    if (lua_isnil(state, -1)) {
        lua_pop(state, 1);
        lua_pushboolean(state, 1);
    }
    lua_pushvalue(state, -1);
    lua_setfield(state, -3, script);
    lua_remove(state, -2);
}

int PushLoadResult(lua_State* state, bool isLoaded) {
    if (isLoaded) return 1;
    lua_pushnil(state);
    lua_insert(state, -2);
    return 2;
}

void OpenLuaLibrary(lua_State* state, LuaLibrary library) {
    switch (library) {
        case LuaLibrary::Base:
            Open(state, luaopen_base, "");
            lua_register(state, "loadstring", LoadString);
            lua_register(state, "load", Load);
            lua_register(state, "unpack", Unpack);
            lua_getglobal(state, "collectgarbage");
            lua_pushcclosure(state, CollectGarbage, 1);
            lua_setglobal(state, "collectgarbage");
            for (const char* reader : {"loadfile", "dofile"}) {
                lua_pushnil(state);
                lua_setglobal(state, reader);
            }
            break;
        case LuaLibrary::String:
            Open(state, luaopen_string, LUA_STRLIBNAME);
            lua_getglobal(state, LUA_STRLIBNAME);
            lua_pushcfunction(state, GetLoopIterator);
            lua_setfield(state, -2, kLoopFunction);
            lua_pop(state, 1);
            break;
        case LuaLibrary::Math: Open(state, luaopen_math, LUA_MATHLIBNAME); break;
        case LuaLibrary::Table:
            Open(state, luaopen_table, LUA_TABLIBNAME);
            lua_getglobal(state, LUA_TABLIBNAME);
            lua_pushcfunction(state, SetListSize);
            lua_setfield(state, -2, "setn");
            for (const auto& [name, function] : kListFunctions) {
                lua_getfield(state, -1, name);
                lua_pushcclosure(state, function, 1);
                lua_setfield(state, -2, name);
            }
            lua_pop(state, 1);
            break;
    }
}
