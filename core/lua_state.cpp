#include "core/lua_state.h"

#include <lua.hpp>

#include "core/error_msg.h"
#include "core/file.h"
#include "core/lua50_chunk.h"
#include "core/lua50_loader.h"
#include "core/lua_functions.h"
#include "core/lua_libraries.h"
#include "core/lua_sandbox.h"
#include "platform/files.h"

namespace {

// Numbers above the range wrap around, as colours with a high alpha do.
int ToInt(double value) {
    constexpr double kLimit = 9.2e18;
    return value > -kLimit && value < kLimit ? static_cast<int>(static_cast<std::int64_t>(value)) : 0;
}

// Without metamethods, whose errors would have no call to end.
void PushGlobal(lua_State* state, const char* name) {
    lua_pushstring(state, name);
    lua_rawget(state, LUA_GLOBALSINDEX);
}

// Takes the message that a failed call left on the stack. An error may be any value.
std::string TakeError(lua_State* state) {
    const char* text = lua_tostring(state, -1);
    const std::string error =
        text != nullptr ? text : std::string("error object is a ") + luaL_typename(state, -1) + " value";
    lua_pop(state, 1);
    return error + "\n";
}

bool LoadChunk(lua_State* state, const std::string& path, bool inDataFolder, std::string& error) {
    CFile file;
    if (!file.Open(path.c_str(), CFile::kRead, inDataFolder)) return false;
    const std::string_view text{reinterpret_cast<const char*>(file.Bytes().data()), file.Bytes().size()};
    const bool isCompiled = lua50::IsChunk(text);
    if (isCompiled ? LoadLua50Chunk(state, text, "buf") : LoadLuaText(state, text, "buf")) return true;
    error = (isCompiled ? path + ": " : "") + TakeError(state);  // the boxes of the game have no caption
    return false;
}

}  // namespace

bool CLuaState::Open(LuaGame* game) {
    static LuaGame nobody;
    Close();
    m_state = luaL_newstate();
    if (m_state == nullptr) return false;
    for (const auto library : {LuaLibrary::Base, LuaLibrary::Io, LuaLibrary::String, LuaLibrary::Math}) {
        OpenLuaLibrary(m_state, library);
    }
    LuaRegisterFunctions(m_state, game != nullptr ? game : &nobody);
    return true;
}

void CLuaState::Close() {
    if (m_state != nullptr) lua_close(m_state);
    m_state = nullptr;
    m_failedFunctions.clear();
}

bool CLuaState::RunFile(const char* name, bool inDataFolder) {
    if (m_state == nullptr) return false;
    const std::string compiled = std::string(name) + ".lub";
    const std::string source = std::string(name) + ".lua";
    const auto exists = [inDataFolder](const std::string& path) {
        return inDataFolder ? FileExists(path.c_str()) : g_fileMgr.IsExist(path.c_str());
    };
    const bool hasCompiled = exists(compiled);
    const bool hasSource = exists(source);
    if (!hasCompiled && !hasSource) return false;

    std::string error;
    bool isLoaded = hasCompiled && LoadChunk(m_state, compiled, inDataFolder, error);
    // A refused compiled script has a source that runs.
    if (!isLoaded && hasSource) isLoaded = LoadChunk(m_state, source, inDataFolder, error);
    if (isLoaded && lua_pcall(m_state, 0, 0, 0) == 0) return true;
    if (isLoaded) error = TakeError(m_state);
    if (!error.empty()) ErrorMsg(error, name);  // an empty file counts as missing
    return false;
}

bool CLuaState::RunSettings(const char* name) {
    const std::string file = std::string(name) + ".lua";
    if (m_state == nullptr || !platform::FileOrFolderExists("data\\" + file)) return false;
    LuaSandbox sandbox("data");
    if (sandbox.RunSettings(file, m_state)) return true;
    ErrorMsg(sandbox.GetError() + "\n", name);
    return false;
}

bool CLuaState::Call(const char* function, const char* signature, std::span<const LuaArg> args) {
    if (m_state == nullptr) return false;
    const std::string_view letters = signature;
    const std::size_t split = std::min(letters.find('>'), letters.size());
    const std::string_view in = letters.substr(0, split);
    const std::string_view out = letters.substr(std::min(split + 1, letters.size()));
    if (lua_checkstack(m_state, static_cast<int>(letters.size()) + 2) == 0) {
        ErrorMsg("stack overflow (too many arguments)\n", function);
        return false;
    }

    std::size_t next = 0;
    // The argument that belongs to a letter; a letter that is none takes no argument.
    const auto take = [&](char letter) -> const LuaArg* {
        if (std::string_view("dlsb").find(letter) == std::string_view::npos) {
            ErrorMsg(std::string("invalid option (") + letter + ")", function);
            return nullptr;
        }
        return next < args.size() ? &args[next++] : nullptr;
    };
    PushGlobal(m_state, function);
    for (const char letter : in) PushArgument(letter, take(letter));
    if (lua_pcall(m_state, static_cast<int>(in.size()), static_cast<int>(out.size()), 0) != 0) {
        const std::string error = TakeError(m_state);
        lua_settop(m_state, 0);
        if (m_failedFunctions.emplace(function).second) ErrorMsg(error, function);
        return false;
    }
    int index = -static_cast<int>(out.size());
    for (const char letter : out) TakeResult(take(letter), index++);
    lua_settop(m_state, 0);
    return true;
}

void CLuaState::PushArgument(char letter, const LuaArg* arg) {
    const auto* number = arg == nullptr ? nullptr : std::get_if<double>(&arg->m_value);
    const auto* text = arg == nullptr ? nullptr : std::get_if<std::string>(&arg->m_value);
    if (text != nullptr) {
        lua_pushlstring(m_state, text->data(), text->size());
    } else if (number == nullptr) {
        lua_pushnil(m_state);
    } else if (letter == 'b') {
        lua_pushboolean(m_state, *number != 0);
    } else {
        lua_pushnumber(m_state, *number);
    }
}

// Texts are copied: Lua may free its own at the next call.
void CLuaState::TakeResult(const LuaArg* arg, int index) {
    if (arg == nullptr) return;
    if (auto* const* whole = std::get_if<int*>(&arg->m_value)) **whole = ToInt(lua_tonumber(m_state, index));
    if (auto* const* real = std::get_if<double*>(&arg->m_value)) **real = lua_tonumber(m_state, index);
    if (auto* const* truth = std::get_if<bool*>(&arg->m_value)) **truth = lua_toboolean(m_state, index) != 0;
    if (auto* const* text = std::get_if<std::string*>(&arg->m_value)) {
        std::size_t length = 0;
        const char* result = lua_tolstring(m_state, index, &length);
        if (result != nullptr) (*text)->assign(result, length);
    }
}

int CLuaState::GetGlobalNumber(const char* name) {
    if (m_state == nullptr) return 0;
    PushGlobal(m_state, name);
    const int value = lua_isnumber(m_state, -1) != 0 ? ToInt(lua_tonumber(m_state, -1)) : -1;
    lua_pop(m_state, 1);
    return value;
}

bool CLuaState::IsGlobalTable(const char* name) {
    if (m_state == nullptr) return false;
    PushGlobal(m_state, name);
    const bool isTable = lua_istable(m_state, -1);
    lua_pop(m_state, 1);
    return isTable;
}

int CLuaState::GetTableInt(const char* table, const LuaArg& key) {
    if (m_state == nullptr) return 0;
    int value = -1;
    PushGlobal(m_state, table);
    if (lua_istable(m_state, -1)) {
        PushArgument('d', &key);
        lua_rawget(m_state, -2);
        if (lua_isnumber(m_state, -1) != 0) value = ToInt(lua_tonumber(m_state, -1));
        lua_pop(m_state, 1);
    }
    lua_pop(m_state, 1);
    return value;
}
