#include "core/lua_sandbox.h"

#include <cstdint>
#include <cstdlib>
#include <lua.hpp>

#include "core/lua_data.h"
#include "core/lua_libraries.h"
#include "core/lua_limits.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "platform/files.h"

namespace {

constexpr std::size_t kMaxMemory = 64u << 20;
// Instructions between two looks at the clock, beside those at each call: some work on texts of many
// megabytes.
constexpr int kStep = 50;
constexpr int kMaxSteps = 400000;         // as many as no honest script needs
constexpr std::uint32_t kMaxTime = 1000;  // milliseconds

}  // namespace

// What Lua calls. Its errors leave these functions by a jump that runs no destructors: whatever has one lives
// in the sandbox.
struct LuaSandbox::Gate {
    static LuaSandbox& Of(lua_State* state) {
        void* sandbox = nullptr;
        lua_getallocf(state, &sandbox);
        return *static_cast<LuaSandbox*>(sandbox);
    }

    static void* Allocate(void* owner, void* block, std::size_t oldSize, std::size_t newSize) {
        LuaSandbox& sandbox = *static_cast<LuaSandbox*>(owner);
        const bool isRefused = sandbox.m_isLate || sandbox.m_memory + (newSize - oldSize) > kMaxMemory;
        if (newSize > oldSize && isRefused) return nullptr;
        if (newSize == 0) {
            std::free(block);
        } else {
            block = std::realloc(block, newSize);
            if (block == nullptr) return nullptr;
        }
        sandbox.m_memory += newSize - oldSize;
        return newSize == 0 ? nullptr : block;
    }

    // A script may catch the error: it comes again with the next call, and there is no memory for new
    // coroutines. Any other error would first call the script's own handler, in which no limit holds: there
    // are no steps within a step.
    static void OnStep(lua_State* state, lua_Debug* event) {
        LuaSandbox& sandbox = Of(state);
        if (event->event == LUA_HOOKCOUNT) ++sandbox.m_steps;
        const bool isInTime = sandbox.m_steps <= kMaxSteps && timeGetTime() - sandbox.m_startTime <= kMaxTime;
        if (!sandbox.m_isLate && isInTime) return;
        if (!sandbox.m_isLate) sandbox.m_error = PlaceOf(state) + "the script takes too long";
        sandbox.m_isLate = true;
        lua_newuserdata(state, 1);  // refused
    }

    // "file:line: " of the innermost function that is the script's. Reserves none of its memory.
    static std::string PlaceOf(lua_State* state) {
        lua_Debug place;
        for (int level = 0; lua_getstack(state, level, &place) != 0; ++level) {
            lua_getinfo(state, "Sl", &place);
            if (place.currentline > 0)
                return std::string(place.short_src) + ':' + std::to_string(place.currentline) + ": ";
        }
        return {};
    }

    // Whatever may run out of memory needs a protected call around it.
    struct NamedCall {
        const char* function;
        int argument;
    };
    static int CallNamed(lua_State* state) {
        const auto& call = *static_cast<const NamedCall*>(lua_touserdata(state, 1));
        lua_pushstring(state, call.function);
        lua_rawget(state, LUA_GLOBALSINDEX);
        lua_pushnumber(state, call.argument);
        lua_call(state, 1, 0);
        return 0;
    }

    static int CallFunction(lua_State* state) {
        LuaSandbox& sandbox = Of(state);
        Take(state, sandbox.m_call);
        const auto index = static_cast<std::size_t>(lua_tointeger(state, lua_upvalueindex(1)));
        sandbox.m_functions[index].second(sandbox.m_call);
        return Give(state, sandbox.m_call);
    }

    static void Take(lua_State* state, LuaCall& call) {
        call = {};
        call.m_count = std::min(lua_gettop(state), LuaCall::kMaxArguments);
        for (int i = 0; i < call.m_count; ++i)
            call.m_numbers[static_cast<std::size_t>(i)] = lua_tonumber(state, i + 1);
        if (lua_type(state, 1) != LUA_TSTRING) return;
        std::size_t length = 0;
        const char* text = lua_tolstring(state, 1, &length);
        call.m_text.assign(text, length);
    }

    static int Give(lua_State* state, const LuaCall& call) {
        const int count = static_cast<int>(call.m_results.size());
        if (call.m_isTable) lua_createtable(state, count, 0);
        luaL_checkstack(state, 2 + (call.m_isTable ? 0 : count), "too many results");
        for (int i = 0; i < count; ++i) {
            lua_pushnumber(state, call.m_results[static_cast<std::size_t>(i)]);
            if (call.m_isTable) lua_rawseti(state, -2, i + 1);
        }
        return call.m_isTable ? 1 : count;
    }

    // (table, name): a new table there.
    static int MakeTable(lua_State* state) {
        lua_newtable(state);
        lua_pushvalue(state, 2);
        lua_pushvalue(state, 3);
        lua_rawset(state, 1);
        return 1;
    }

    // Another script of the folder: "dofile" runs it each time, "require" once.
    template <bool isOnce>
    static int Include(lua_State* state) {
        const char* name = luaL_checkstring(state, 1);
        LuaSandbox& sandbox = Of(state);
        if (!sandbox.ReadScript(name)) return luaL_error(state, "cannot open %s", name);
        const bool isKnown = !sandbox.m_included.insert(sandbox.m_scriptName).second;
        if (isOnce && isKnown) return 0;
        if (!LoadLuaText(state, sandbox.m_script, sandbox.m_scriptName.c_str())) return lua_error(state);
        lua_call(state, 0, 0);
        return 0;
    }
};

int LuaCall::Int(int argument) const {
    constexpr double kLimit = 9e18;  // ids above the range wrap around
    const double value = Has(argument) ? m_numbers[static_cast<std::size_t>(argument)] : 0;
    return value > -kLimit && value < kLimit ? static_cast<int>(static_cast<std::int64_t>(value)) : 0;
}

void LuaSandbox::Add(const char* name, Function function) {
    m_functions.emplace_back(name, std::move(function));
}

bool LuaSandbox::Open() {
    Close();
    m_state = lua_newstate(Gate::Allocate, this);
    if (m_state == nullptr) return false;
    for (const LuaLibrary library :
         {LuaLibrary::Base, LuaLibrary::String, LuaLibrary::Math, LuaLibrary::Table})
        OpenLuaLibrary(m_state, library);
    LimitLuaLibraries(m_state);
    lua_pushnil(m_state);
    lua_setglobal(m_state, "loadfile");
    lua_register(m_state, "dofile", Gate::Include<false>);
    lua_register(m_state, "require", Gate::Include<true>);
    for (std::size_t i = 0; i < m_functions.size(); ++i) {
        lua_pushinteger(m_state, static_cast<lua_Integer>(i));
        lua_pushcclosure(m_state, Gate::CallFunction, 1);
        lua_setglobal(m_state, m_functions[i].first.c_str());
    }
    return true;
}

void LuaSandbox::Close() {
    if (m_state != nullptr) lua_close(m_state);
    m_state = nullptr;
    m_isLate = false;
    m_included.clear();
}

// Names are written as from the client folder ("./AI/Orders.lua") or from that of the scripts ("Orders").
bool LuaSandbox::ReadScript(std::string_view name) {
    std::string path(name);
    for (char& c : path)
        if (c == '\\') c = '/';
    while (path.starts_with("./")) path.erase(0, 2);
    if (path.find("..") != std::string::npos || path.find(':') != std::string::npos) return false;
    if (path.starts_with('/')) return false;
    std::string start = path.substr(0, m_folder.size() + 1), folder = m_folder + "/";
    StringToLower(start);
    StringToLower(folder);
    if (start != folder) path = m_folder + "/" + path;
    for (const std::string& candidate : {path, path + ".lua"}) {
        const auto bytes = platform::ReadWholeFile(candidate);
        if (!bytes) continue;
        m_script.assign(bytes->begin(), bytes->end());
        m_scriptName = "@" + candidate;
        return true;
    }
    return false;
}

bool LuaSandbox::Fail() {
    const bool hasText = m_state != nullptr && lua_type(m_state, -1) == LUA_TSTRING;
    if (!m_isLate) m_error = hasText ? lua_tostring(m_state, -1) : "unknown error";
    Close();
    return false;
}

void LuaSandbox::StartClock() {
    m_steps = 0;
    m_startTime = timeGetTime();
    lua_sethook(m_state, Gate::OnStep, LUA_MASKCOUNT | LUA_MASKCALL, kStep);
}

bool LuaSandbox::Load(const std::string& file) {
    if (!ReadScript(file)) {
        Close();
        m_error = "cannot open " + m_folder + "/" + file;
        return false;
    }
    m_included.insert(m_scriptName);
    return LoadLuaText(m_state, m_script, m_scriptName.c_str()) || Fail();
}

bool LuaSandbox::End(int status) {
    lua_sethook(m_state, nullptr, 0, 0);
    return (status == 0 && !m_isLate) || Fail();
}

bool LuaSandbox::Run(const std::string& file) {
    if (!Open()) return Fail();
    if (!Load(file)) return false;
    StartClock();
    return End(lua_pcall(m_state, 0, 0, 0));
}

bool LuaSandbox::Call(const char* function, int argument) {
    if (m_state == nullptr) return false;
    Gate::NamedCall call{function, argument};
    StartClock();
    return End(lua_cpcall(m_state, Gate::CallNamed, &call));
}

bool LuaSandbox::RunSettings(const std::string& file, lua_State* data) {
    if (!Open()) return Fail();
    // The script's globals: {} that gives a new table for each unknown name. The script may fill the memory
    // as soon as it is loaded.
    lua_newtable(m_state);
    lua_newtable(m_state);
    lua_pushcfunction(m_state, Gate::MakeTable);
    lua_setfield(m_state, -2, "__index");
    lua_setmetatable(m_state, -2);
    if (!Load(file)) return false;
    lua_pushvalue(m_state, -2);
    lua_setfenv(m_state, -2);
    StartClock();
    if (!End(lua_pcall(m_state, 0, 0, 0))) return false;
    lua_pushvalue(data, LUA_GLOBALSINDEX);
    AddLuaData(m_state, data);
    lua_pop(data, 1);
    return true;
}
