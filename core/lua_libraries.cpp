#include "core/lua_libraries.h"

#include <lua.hpp>
#include <string>

#include "platform/files.h"

namespace {

// Stands in for a function whose first arguments are file names: the function itself is upvalue 1, the number
// of names upvalue 2.
int CallWithRealPaths(lua_State* state) {
    const auto names = lua_tointeger(state, lua_upvalueindex(2));
    for (int i = 1; i <= names; ++i) {
        if (lua_isstring(state, i) == 0) continue;  // an open file, or none: the function knows what to do
        std::size_t length = 0;
        const char* name = lua_tolstring(state, i, &length);
        // An empty name is one that the function can't open, and says so in its own way.
        const std::string path = platform::ResolvePath({name, length}).value_or("");
        lua_pushlstring(state, path.data(), path.size());
        lua_replace(state, i);
    }
    lua_pushvalue(state, lua_upvalueindex(1));
    lua_insert(state, 1);
    lua_call(state, lua_gettop(state) - 1, LUA_MULTRET);
    return lua_gettop(state);
}

void Open(lua_State* state, lua_CFunction open, const char* name) {
    lua_pushcfunction(state, open);
    lua_pushstring(state, name);
    lua_call(state, 1, 0);
}

// `names`: how many of the function's first arguments are file names; -1 takes the function away.
void Confine(lua_State* state, const char* table, const char* function, int names) {
    lua_getglobal(state, table);
    if (names < 0) {
        lua_pushnil(state);
    } else {
        lua_getfield(state, -1, function);
        lua_pushinteger(state, names);
        lua_pushcclosure(state, CallWithRealPaths, 2);
    }
    lua_setfield(state, -2, function);
    lua_pop(state, 1);
}

void OpenIo(lua_State* state) {
    Open(state, luaopen_io, LUA_IOLIBNAME);
    Open(state, luaopen_os, LUA_OSLIBNAME);
    for (const char* function : {"open", "lines", "input", "output"}) {
        Confine(state, LUA_IOLIBNAME, function, 1);
    }
    Confine(state, LUA_OSLIBNAME, "remove", 1);
    Confine(state, LUA_OSLIBNAME, "rename", 2);
    Confine(state, LUA_OSLIBNAME, "execute", -1);
    Confine(state, LUA_IOLIBNAME, "popen", -1);
}

}  // namespace

void OpenLuaLibrary(lua_State* state, LuaLibrary library) {
    switch (library) {
        case LuaLibrary::Base:
            Open(state, luaopen_base, "");
            Confine(state, "_G", "loadfile", 1);
            Confine(state, "_G", "dofile", 1);
            break;
        case LuaLibrary::Io: OpenIo(state); break;
        case LuaLibrary::String: Open(state, luaopen_string, LUA_STRLIBNAME); break;
        case LuaLibrary::Math: Open(state, luaopen_math, LUA_MATHLIBNAME); break;
        case LuaLibrary::Table: Open(state, luaopen_table, LUA_TABLIBNAME); break;
    }
}
