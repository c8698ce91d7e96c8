#include "core/lua_state.h"

#include <lua.hpp>

#include "core/error_msg.h"
#include "core/file.h"
#include "core/file_backup.h"
#include "core/lua50_loader.h"
#include "core/lua_files.h"
#include "core/lua_functions.h"
#include "core/lua_libraries.h"
#include "core/lua_serialization.h"
#include "core/player_script.h"
#include "core/process_message.h"
#include "platform/clock.h"
#include "platform/files.h"

namespace {

// Keeps only the lowest 32 bits of a large number. So a colour with a high alpha becomes a negative `int`.
int ToInt(double value) {
    constexpr double kLimit = 9.2e18;
    return value > -kLimit && value < kLimit ? static_cast<int>(static_cast<std::int64_t>(value)) : 0;
}

// Players share settings files, which can set globals, too. These globals are kept in a table of this name.
// Scripts can read them like any others, but a global of the game with the same name takes precedence.
constexpr char kPlayersGlobals[] = "players' globals";

void OpenPlayersGlobals(lua_State* state) {
    lua_newtable(state);
    lua_newtable(state);
    lua_pushvalue(state, -1);
    lua_setfield(state, LUA_REGISTRYINDEX, kPlayersGlobals);
    lua_setfield(state, -2, "__index");
    lua_setmetatable(state, LUA_GLOBALSINDEX);
}

// Reads a field without metamethods. An error in a metamethod would end the program, as no protected call is
// running.
void PushField(lua_State* state, int table, const char* name) {
    lua_pushstring(state, name);
    lua_rawget(state, table);
}
void PushGlobal(lua_State* state, const char* name) {
    PushField(state, LUA_GLOBALSINDEX, name);
    if (!lua_isnil(state, -1)) return;
    lua_getfield(state, LUA_REGISTRYINDEX, kPlayersGlobals);
    PushField(state, lua_gettop(state), name);
    lua_replace(state, -3);
    lua_pop(state, 1);
}

// Calls `use(name)` for each field that has a name, with its value on top of the stack.
template <typename Use>
void ForEachField(lua_State* state, int table, const Use& use) {
    for (lua_pushnil(state); lua_next(state, table) != 0; lua_pop(state, 1))
        if (lua_type(state, -2) == LUA_TSTRING) use(lua_tostring(state, -2));
}

template <typename Wants>
void CopyFields(lua_State* state, int from, int to, const Wants& wants) {
    ForEachField(state, from, [&](const char* name) {
        if (!wants(name)) return;
        lua_pushstring(state, name);
        lua_pushvalue(state, -2);
        lua_rawset(state, to);
    });
}

// Removes the error of a failed call from the stack, and returns it as a text. Scripts can raise a value of
// any type as an error.
std::string PopError(lua_State* state) {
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
    if (LoadLuaScript(state, text, "buf")) return true;
    error = path + ": " + PopError(state);
    return false;
}

// Starts the script that contains the settings. Returns false if there is no such file. The lock keeps other
// clients from writing the file meanwhile. It isn't needed any longer than this, because `Start` has read the
// file when it returns.
bool StartSettingsScript(PlayerScript& script, const std::string& path, const std::string& file) {
    const platform::FolderLock lock;
    FileBackup::Restore(path);
    if (!platform::FileOrFolderExists(path)) return false;
    script.Start(PlayerScript::Kind::Settings, "data", file);
    return true;
}

// --- Timeout for calls
//
// Scripts of the game's data run on the game's main thread, so one that never ends would freeze the game.

// When the current call began, in microseconds. This is real time, because the game's own clock may be
// stopped.
std::int64_t g_callStart = 0;

void AbortSlowCall(lua_State* state, lua_Debug*) {
    constexpr std::int64_t kLongest = 10'000'000;
    if (platform::Microseconds() - g_callStart > kLongest) luaL_error(state, "the script takes too long");
}

int CallWithTimeout(lua_State* state, int arguments, int results) {
    g_callStart = platform::Microseconds();
    return lua_pcall(state, arguments, results, 0);
}

}  // namespace

bool CLuaState::Open(LuaGame* game) {
    static LuaGame nobody;
    Close();
    m_state = luaL_newstate();
    if (m_state == nullptr) return false;
    for (const auto library : {LuaLibrary::Base, LuaLibrary::String, LuaLibrary::Math})
        OpenLuaLibrary(m_state, library);
    OpenRestrictedIoAndOs(m_state);
    OpenPlayersGlobals(m_state);
    constexpr int kStep = 1000000;  // The number of instructions between two checks of the time.
    lua_sethook(m_state, AbortSlowCall, LUA_MASKCOUNT, kStep);
    LuaRegisterFunctions(m_state, game != nullptr ? game : &nobody);
    return true;
}

void CLuaState::Close() {
    if (m_state != nullptr) lua_close(m_state);
    m_state = nullptr;
    m_failedFunctions.clear();
    m_missingFiles.clear();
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
    if (!hasCompiled && !hasSource) {
        m_missingFiles.insert(source);
        return false;
    }

    std::string error;
    const bool isCompiled = hasCompiled && LoadChunk(m_state, compiled, inDataFolder, error);
    // If the compiled script can't be loaded, use its source.
    const bool isLoaded = isCompiled || (hasSource && LoadChunk(m_state, source, inDataFolder, error));
    if (isLoaded && CallWithTimeout(m_state, 0, 0) == 0) return true;
    if (isLoaded) error = (isCompiled ? compiled : source) + ": " + PopError(m_state);
    // If there is no error text, the file is empty. An empty file counts as missing, which isn't reported.
    if (!error.empty()) ErrorMsg(error, name);
    return false;
}

CLuaState::Names CLuaState::GetGlobalNames() const {
    Names names;
    if (m_state != nullptr)
        ForEachField(m_state, LUA_GLOBALSINDEX, [&](const char* name) { names.insert(name); });
    return names;
}

bool CLuaState::RunSettings(const char* name, const Names& foreign, const char* function) {
    const std::string file = std::string(name) + ".lua", path = "data/" + file;
    PlayerScript script;
    if (m_state == nullptr || !StartSettingsScript(script, path, file)) return false;
    MessageWriter question;
    question.AddText(function);
    script.SendRequest(question.GetBytes());
    const PlayerScript::Response answer = script.WaitForResponse();
    ByteReader settings(answer.bytes.data(), answer.bytes.size());
    const std::string error =
        answer.error.empty() ? ApplySettings(settings, foreign, function) : answer.error;
    if (error.empty()) return true;
    ErrorMsg((error.starts_with(path) ? error : path + ": " + error) + "\n", name);
    return false;
}

// Applies the settings that a player's script has returned. Returns an error message, or an empty text.
std::string CLuaState::ApplySettings(ByteReader& answer, const Names& foreign, const char* function) {
    for (std::uint32_t calls = answer.U32(); calls > 0 && answer.Ok(); --calls) {
        PushGlobal(m_state, function);
        const int count = answer.U8();
        luaL_checkstack(m_state, count, nullptr);
        for (int i = 0; i < count; ++i)
            if (!PushLuaValue(answer, m_state)) lua_pushnil(m_state);
        if (CallWithTimeout(m_state, count, 0) != 0) return PopError(m_state);
    }
    const Names ofGame = GetGlobalNames();
    const auto isSetting = [&](const char* name) { return ofGame.contains(name) && !foreign.contains(name); };
    const auto isNew = [&](const char* name) { return !ofGame.contains(name); };
    // Collect the results of the script in a temporary table. Only settings and new names are copied from
    // there, so the script can't change the game's other globals.
    lua_newtable(m_state);
    const int settings = lua_gettop(m_state);
    CopyFields(m_state, LUA_GLOBALSINDEX, settings, isSetting);
    const bool areWhole = MergeLuaTable(answer, m_state);
    CopyFields(m_state, settings, LUA_GLOBALSINDEX, isSetting);
    lua_getfield(m_state, LUA_REGISTRYINDEX, kPlayersGlobals);
    CopyFields(m_state, settings, settings + 1, isNew);
    lua_settop(m_state, settings - 1);
    return areWhole ? "" : "the settings are damaged";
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
    // Returns the argument for a letter of the signature. An invalid letter uses no argument.
    const auto take = [&](char letter) -> const LuaArg* {
        if (std::string_view("dlsb").find(letter) == std::string_view::npos) {
            ErrorMsg(std::string("invalid option (") + letter + ")", function);
            return nullptr;
        }
        return next < args.size() ? &args[next++] : nullptr;
    };
    PushGlobal(m_state, function);
    const bool isThere = !lua_isnil(m_state, -1);
    for (const char letter : in) PushArgument(letter, take(letter));
    if (CallWithTimeout(m_state, static_cast<int>(in.size()), static_cast<int>(out.size())) != 0) {
        const std::string error = PopError(m_state) + (isThere ? "" : ListMissingFiles());
        lua_settop(m_state, 0);
        if (m_failedFunctions.emplace(function).second) ErrorMsg(error, function);
        return false;
    }
    int index = -static_cast<int>(out.size());
    for (const char letter : out) StoreResult(take(letter), index++);
    lua_settop(m_state, 0);
    return true;
}

// Lists all missing files, because any of them could have defined the function that wasn't found.
std::string CLuaState::ListMissingFiles() const {
    std::string text;
    for (const std::string& file : m_missingFiles) text += (text.empty() ? "Missing: " : ", ") + file;
    return text.empty() ? text : text + "\n";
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

// Texts are copied, because Lua may free its own text at the next call.
void CLuaState::StoreResult(const LuaArg* arg, int index) {
    if (arg == nullptr) return;
    if (auto* const* whole = std::get_if<int*>(&arg->m_value)) **whole = ToInt(lua_tonumber(m_state, index));
    if (auto* const* real = std::get_if<double*>(&arg->m_value)) **real = lua_tonumber(m_state, index);
    if (auto* const* boolean = std::get_if<bool*>(&arg->m_value))
        **boolean = lua_toboolean(m_state, index) != 0;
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
