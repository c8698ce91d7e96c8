#include "player_scripts/lua_sandbox.h"

#include <algorithm>
#include <cstdlib>
#include <lua.hpp>

#include "core/lua_libraries.h"
#include "core/process_message.h"
#include "platform/letter_case.h"

namespace {

void* Allocate(void*, void* block, std::size_t oldSize, std::size_t newSize) {
    constexpr std::size_t kMaxMemory = 64u << 20;
    static std::size_t memory = 0;
    if (newSize > oldSize && memory + (newSize - oldSize) > kMaxMemory) return nullptr;
    if (newSize == 0) {
        std::free(block);
        block = nullptr;
    } else {
        block = std::realloc(block, newSize);
        if (block == nullptr) return nullptr;
    }
    memory += newSize - oldSize;
    return block;
}

}  // namespace

LuaSandbox::LuaSandbox(ByteReader message) : m_state(lua_newstate(Allocate, nullptr)) {
    m_folder = ReadText(message);
    m_mainName = ReadText(message);
    std::srand(message.U32());  // Lua's `math.random` uses this.
    while (!message.AtEnd()) {
        const std::string name = ReadText(message);
        m_scripts[platform::Lowered(name)] = {"@" + name, ReadText(message)};
    }
    for (const auto library : {LuaLibrary::Base, LuaLibrary::String, LuaLibrary::Math, LuaLibrary::Table})
        OpenLuaLibrary(m_state, library);
    constexpr luaL_Reg kLoaders[] = {{"dofile", DoFile}, {"require", Require}};
    for (const auto& [name, function] : kLoaders) {
        lua_pushlightuserdata(m_state, this);
        lua_pushcclosure(m_state, function, 1);
        lua_setglobal(m_state, name);
    }
}

std::string LuaSandbox::RunProtected(int (*function)(lua_State*), void* argument) {
    if (lua_cpcall(m_state, function, argument) == 0) return {};
    const char* text = lua_type(m_state, -1) == LUA_TSTRING ? lua_tostring(m_state, -1) : "";
    const std::string error = *text != 0 ? text : "unknown error";
    lua_pop(m_state, 1);
    return error;
}

// Finds a script by its name. Scripts write names relative to the client folder ("./AI/Orders.lua") or to the
// folder of the scripts ("Orders").
const LuaSandbox::Script* LuaSandbox::Find(std::string_view name) const {
    std::string path = platform::Lowered(name);
    std::ranges::replace(path, '\\', '/');
    while (path.starts_with("./")) path.erase(0, 2);
    const std::string folder = platform::Lowered(m_folder) + '/';
    if (!path.starts_with(folder)) path.insert(0, folder);
    for (const std::string& candidate : {path, path + ".lua"}) {
        const auto found = m_scripts.find(candidate);
        if (found != m_scripts.end()) return &found->second;
    }
    return nullptr;
}

// An error in Lua leaves a function with a jump that runs no destructors. So no function below may have
// objects that need a destructor.

void LuaSandbox::PushScript(lua_State* state, const Script* script, const char* name) {
    if (script == nullptr) luaL_error(state, "cannot open %s", name);
    if (!LoadLuaText(state, script->text, script->chunkName.c_str())) lua_error(state);
}

void LuaSandbox::PushMainScript(lua_State* state) { PushScript(state, Find(m_mainName), m_mainName.c_str()); }

// Runs another script of the folder each time it is called, and returns the results of that script.
int LuaSandbox::DoFile(lua_State* state) {
    LuaSandbox& sandbox = *static_cast<LuaSandbox*>(lua_touserdata(state, lua_upvalueindex(1)));
    const char* name = luaL_checkstring(state, 1);
    lua_settop(state, 1);
    PushScript(state, sandbox.Find(name), name);
    lua_call(state, 0, LUA_MULTRET);
    return lua_gettop(state) - 1;
}

// Runs another script only the first time, and returns the script's first result each time.
int LuaSandbox::Require(lua_State* state) {
    LuaSandbox& sandbox = *static_cast<LuaSandbox*>(lua_touserdata(state, lua_upvalueindex(1)));
    const char* name = luaL_checkstring(state, 1);
    const Script* script = sandbox.Find(name);
    if (script != nullptr && PushRequiredLua(state, script->chunkName.c_str())) return 1;
    PushScript(state, script, name);
    RunRequiredLua(state, script->chunkName.c_str());
    return 1;
}
