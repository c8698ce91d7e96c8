#include "core/lua_files.h"

#include <lua.hpp>
#include <string>

#include "core/lua50_loader.h"
#include "core/lua_libraries.h"
#include "platform/files.h"

namespace {

// An empty name is one that no function can open, and each says so in its own way.
void PushRealPath(lua_State* state, int name) {
    std::size_t length = 0;
    const char* text = lua_tolstring(state, name, &length);
    const std::string path = platform::ResolvePath({text, length}).value_or("");
    lua_pushlstring(state, path.data(), path.size());
}

// Stands in for a function whose first arguments are file names: the function itself is upvalue 1, the number
// of names upvalue 2.
int CallWithRealPaths(lua_State* state) {
    const auto names = lua_tointeger(state, lua_upvalueindex(2));
    for (int i = 1; i <= names; ++i) {
        if (lua_isstring(state, i) == 0) continue;  // an open file, or none: the function knows what to do
        PushRealPath(state, i);
        lua_replace(state, i);
    }
    lua_pushvalue(state, lua_upvalueindex(1));
    lua_insert(state, 1);
    lua_call(state, lua_gettop(state) - 1, LUA_MULTRET);
    return lua_gettop(state);
}

// Pushes the script in a file as a function, or what is wrong with it.
bool PushScript(lua_State* state, const char* name) {
    const auto bytes = platform::ReadWholeFile(name);
    if (bytes)
        return LoadLuaScript(state, {reinterpret_cast<const char*>(bytes->data()), bytes->size()}, name);
    lua_pushfstring(state, "cannot open %s", name);
    return false;
}

int LoadFile(lua_State* state) { return GiveLoadedLua(state, PushScript(state, luaL_checkstring(state, 1))); }

int DoFile(lua_State* state) {
    if (LoadFile(state) != 1) return lua_error(state);
    const int below = lua_gettop(state) - 1;
    lua_call(state, 0, LUA_MULTRET);
    return lua_gettop(state) - below;
}

// The name may lack ".lua".
int Require(lua_State* state) {
    luaL_checkstring(state, 1);
    lua_settop(state, 1);
    if (!platform::InputFile().Open(lua_tostring(state, 1))) {  // a folder of that name may stand beside it
        lua_pushliteral(state, ".lua");
        lua_concat(state, 2);
    }
    PushRealPath(state, 1);
    const char* path = lua_tostring(state, 2);
    if (PushRequiredLua(state, path)) return 1;
    if (!PushScript(state, lua_tostring(state, 1))) return lua_error(state);
    RunRequiredLua(state, path);
    return 1;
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

}  // namespace

void OpenLuaFiles(lua_State* state) {
    constexpr luaL_Reg kLibraries[] = {{LUA_IOLIBNAME, luaopen_io}, {LUA_OSLIBNAME, luaopen_os}};
    for (const auto& [name, open] : kLibraries) {
        lua_pushcfunction(state, open);
        lua_pushstring(state, name);
        lua_call(state, 1, 0);
    }
    for (const char* function : {"open", "lines", "input", "output"}) {
        Confine(state, LUA_IOLIBNAME, function, 1);
    }
    Confine(state, LUA_OSLIBNAME, "remove", 1);
    Confine(state, LUA_OSLIBNAME, "rename", 2);
    Confine(state, LUA_OSLIBNAME, "execute", -1);
    Confine(state, LUA_IOLIBNAME, "popen", -1);
    lua_register(state, "loadfile", LoadFile);
    lua_register(state, "dofile", DoFile);
    lua_register(state, "require", Require);
}
