#include "core/lua_files.h"

#include <lua.hpp>
#include <string>

#include "core/lua50_loader.h"
#include "core/lua_libraries.h"
#include "platform/files.h"

namespace {

// Pushes the path on disk for a file name. If the name leaves the client folder, pushes an empty path. The
// function that gets this path then reports that it can't open the file.
void PushRealPath(lua_State* state, int name) {
    std::size_t length = 0;
    const char* text = lua_tolstring(state, name, &length);
    const std::string path = platform::ResolvePath({text, length}).value_or("");
    lua_pushlstring(state, path.data(), path.size());
}

// Replaces a function whose first arguments are file names: calls it with their paths on disk. Upvalue 1 is
// the function, upvalue 2 the number of names.
int CallWithRealPaths(lua_State* state) {
    const auto names = lua_tointeger(state, lua_upvalueindex(2));
    for (int i = 1; i <= names; ++i) {
        // An argument that isn't a name is an open file or missing. The function handles both cases itself.
        if (lua_isstring(state, i) == 0) continue;
        PushRealPath(state, i);
        lua_replace(state, i);
    }
    lua_pushvalue(state, lua_upvalueindex(1));
    lua_insert(state, 1);
    lua_call(state, lua_gettop(state) - 1, LUA_MULTRET);
    return lua_gettop(state);
}

// Pushes the script in a file as a function. If that fails, returns false and pushes an error message.
bool PushScript(lua_State* state, const char* name) {
    const auto bytes = platform::ReadWholeFile(name);
    if (bytes)
        return LoadLuaScript(state, {reinterpret_cast<const char*>(bytes->data()), bytes->size()}, name);
    lua_pushfstring(state, "cannot open %s", name);
    return false;
}

int LoadFile(lua_State* state) {
    return PushLoadResult(state, PushScript(state, luaL_checkstring(state, 1)));
}

int DoFile(lua_State* state) {
    if (LoadFile(state) != 1) return lua_error(state);
    const int below = lua_gettop(state) - 1;
    lua_call(state, 0, LUA_MULTRET);
    return lua_gettop(state) - below;
}

// The name may be given without ".lua".
int Require(lua_State* state) {
    luaL_checkstring(state, 1);
    lua_settop(state, 1);
    // Add ".lua" if there is no file with this name. A folder with this name doesn't count, because only
    // files can be opened.
    if (!platform::InputFile().Open(lua_tostring(state, 1))) {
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

// Restricts a function to files below the client folder. `names` tells how many of its arguments are file
// names, which must be the first ones. If `names` is -1, the function is removed instead.
void RestrictToClientFolder(lua_State* state, const char* table, const char* function, int names) {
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

void OpenRestrictedIoAndOs(lua_State* state) {
    constexpr luaL_Reg kLibraries[] = {{LUA_IOLIBNAME, luaopen_io}, {LUA_OSLIBNAME, luaopen_os}};
    for (const auto& [name, open] : kLibraries) {
        lua_pushcfunction(state, open);
        lua_pushstring(state, name);
        lua_call(state, 1, 0);
    }
    for (const char* function : {"open", "lines", "input", "output"}) {
        RestrictToClientFolder(state, LUA_IOLIBNAME, function, 1);
    }
    RestrictToClientFolder(state, LUA_OSLIBNAME, "remove", 1);
    RestrictToClientFolder(state, LUA_OSLIBNAME, "rename", 2);
    RestrictToClientFolder(state, LUA_OSLIBNAME, "execute", -1);
    RestrictToClientFolder(state, LUA_IOLIBNAME, "popen", -1);
    lua_register(state, "loadfile", LoadFile);
    lua_register(state, "dofile", DoFile);
    lua_register(state, "require", Require);
}
