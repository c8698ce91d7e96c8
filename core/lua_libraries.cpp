#include "core/lua_libraries.h"

#include <algorithm>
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

// --- The loaders of the base library, which read compiled chunks too. No C++ object may live where they
// fail.

// The loaded function, or nil and what is wrong.
int GiveLoaded(lua_State* state, bool isLoaded) {
    if (isLoaded) return 1;
    lua_pushnil(state);
    lua_insert(state, -2);
    return 2;
}

int LoadString(lua_State* state) {
    std::size_t length = 0;
    const char* text = luaL_checklstring(state, 1, &length);
    return GiveLoaded(state, LoadLuaText(state, {text, length}, luaL_optstring(state, 2, text)));
}

// From the pieces that a function gives until it gives none.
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
    return GiveLoaded(state, LoadLuaText(state, {text, length}, name));
}

bool PushFile(lua_State* state, const char* name) {
    const auto bytes = platform::ReadWholeFile(name);
    if (bytes) lua_pushlstring(state, reinterpret_cast<const char*>(bytes->data()), bytes->size());
    return bytes.has_value();
}

int LoadFile(lua_State* state) {
    const char* name = luaL_checkstring(state, 1);
    if (!PushFile(state, name)) {
        lua_pushfstring(state, "cannot open %s", name);
        return GiveLoaded(state, false);
    }
    std::size_t length = 0;
    const char* text = lua_tolstring(state, -1, &length);
    return GiveLoaded(state, LoadLuaText(state, {text, length}, name));
}

int DoFile(lua_State* state) {
    if (LoadFile(state) != 1) return lua_error(state);
    const int below = lua_gettop(state) - 1;
    lua_call(state, 0, LUA_MULTRET);
    return lua_gettop(state) - below;
}

// (list, size): older scripts make a list shorter so.
int SetListSize(lua_State* state) {
    luaL_checktype(state, 1, LUA_TTABLE);
    const auto size = static_cast<std::size_t>(std::max(luaL_checkint(state, 2), 0));
    for (std::size_t i = lua_objlen(state, 1); i > size; --i) {
        lua_pushnil(state);
        lua_rawseti(state, 1, static_cast<int>(i));
    }
    return 0;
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

bool LoadLuaText(lua_State* state, std::string_view text, const char* name) {
    if (!text.starts_with(LUA_SIGNATURE[0])) {
        return luaL_loadbuffer(state, text.data(), text.size(), name) == 0;
    }
    lua_pushliteral(state, "compiled scripts are not read");
    return false;
}

void OpenLuaLibrary(lua_State* state, LuaLibrary library) {
    switch (library) {
        case LuaLibrary::Base:
            Open(state, luaopen_base, "");
            lua_register(state, "loadstring", LoadString);
            lua_register(state, "load", Load);
            lua_register(state, "loadfile", LoadFile);
            lua_register(state, "dofile", DoFile);
            break;
        case LuaLibrary::Io: OpenIo(state); break;
        case LuaLibrary::String: Open(state, luaopen_string, LUA_STRLIBNAME); break;
        case LuaLibrary::Math: Open(state, luaopen_math, LUA_MATHLIBNAME); break;
        case LuaLibrary::Table:
            Open(state, luaopen_table, LUA_TABLIBNAME);
            lua_getglobal(state, LUA_TABLIBNAME);
            lua_pushcfunction(state, SetListSize);
            lua_setfield(state, -2, "setn");
            lua_pop(state, 1);
            break;
    }
}
