// Runs settings files that players pass on to each other.
#include <lua.hpp>

#include "core/lua_serialization.h"
#include "core/process_message.h"
#include "platform/child_process.h"
#include "player_scripts/script_runners.h"

namespace {

using platform::ChildProcess;

MessageWriter g_calls, g_tables;
std::uint32_t g_callCount = 0;

// Records the arguments of a call. The game later calls its own function of the same name with them.
int RecordCall(lua_State* state) {
    constexpr int kMostValues = 8;
    const int count = lua_gettop(state);
    if (count > kMostValues) return luaL_error(state, "too many values");
    g_calls.Add(static_cast<std::uint8_t>(count));
    for (int i = 1; i <= count; ++i) {
        if (g_calls.GetBytes().size() > ChildProcess::kMaxMessageSize)
            return luaL_error(state, "too many settings");
        if (!WriteLuaValue(state, i, g_calls)) return luaL_argerror(state, i, "number or text expected");
    }
    ++g_callCount;
    return 0;
}

// Arguments: table, name. Adds an empty table under this name and returns it.
int CreateMissingTable(lua_State* state) {
    lua_newtable(state);
    lua_pushvalue(state, 2);
    lua_pushvalue(state, 3);
    lua_rawset(state, 1);
    return 1;
}

struct Settings {
    LuaSandbox& sandbox;
    std::string function;
};

// Runs the script. Of the game's functions, it can call only the one in `settings.function`. Any other global
// that the script reads before it is set is an empty table.
int Run(lua_State* state) {
    const Settings& settings = *static_cast<const Settings*>(lua_touserdata(state, 1));
    lua_newtable(state);
    const int globals = lua_gettop(state);
    lua_newtable(state);
    lua_pushcfunction(state, CreateMissingTable);
    lua_setfield(state, -2, "__index");
    lua_setmetatable(state, globals);
    if (!settings.function.empty()) {
        lua_pushcfunction(state, RecordCall);
        lua_setfield(state, globals, settings.function.c_str());
    }
    settings.sandbox.PushMainScript(state);
    lua_pushvalue(state, globals);
    lua_setfenv(state, -2);
    lua_call(state, 0, 0);
    lua_settop(state, globals);
    WriteLuaTable(state, g_tables);
    return 0;
}

}  // namespace

std::string RunSettingsScript(LuaSandbox& sandbox, ByteReader question) {
    Settings settings{sandbox, ReadText(question)};
    std::string error = sandbox.RunProtected(Run, &settings);
    if (g_calls.GetBytes().size() + g_tables.GetBytes().size() > ChildProcess::kMaxMessageSize / 2)
        error = "too many settings";
    MessageWriter answer;
    answer.AddText(error);
    if (!error.empty()) return answer.GetBytes();
    answer.Add(g_callCount);
    return answer.GetBytes() + g_calls.GetBytes() + g_tables.GetBytes();
}
