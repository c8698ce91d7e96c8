// Runs the Lua data files and calls their functions.
#pragma once

#include <concepts>
#include <set>
#include <span>
#include <string>
#include <type_traits>
#include <variant>

#include "core/byte_reader.h"
#include "core/lua_game.h"

struct lua_State;

// A value for a Lua function, or where to put one of its results.
class LuaArg {
public:
    template <std::integral T>
    LuaArg(T value) : m_value(static_cast<double>(value)) {}
    LuaArg(double value) : m_value(value) {}
    LuaArg(const char* text) : m_value(std::string(text == nullptr ? "" : text)) {}
    LuaArg(const std::string& text) : m_value(text) {}
    LuaArg(int* result) : m_value(result) {}
    LuaArg(double* result) : m_value(result) {}
    LuaArg(std::string* result) : m_value(result) {}
    LuaArg(bool* result) : m_value(result) {}
    template <typename T>
    LuaArg(T*) = delete;

private:
    friend class CLuaState;
    std::variant<double, std::string, int*, double*, std::string*, bool*> m_value;
};

class CLuaState {
public:
    CLuaState() = default;
    ~CLuaState() { Close(); }
    CLuaState(const CLuaState&) = delete;
    CLuaState& operator=(const CLuaState&) = delete;

    // Begins anew, without what earlier files defined. `game` outlives the state; null: nobody answers.
    bool Open(LuaGame* game = nullptr);
    void Close();

    // Runs name + ".lub", or ".lua" where there is none. False without a word when both are missing; an error
    // in the script is shown.
    bool RunFile(const char* name, bool inDataFolder = true);

    using Names = std::set<std::string>;
    Names GetGlobalNames() const;  // without those that only players' files have set
    // A source file of the data folder that players pass on: it can only set globals other than `foreign`,
    // whose tables keep what it doesn't name, and call the function of that name with numbers and texts.
    // Results as those of `RunFile`.
    bool RunSettings(const char* name, const Names& foreign, const char* function = "");

    // `CallLuaFunc("GetName", "ds>s", 5, "x", &text)`: letters for the arguments, and after ">" for the
    // results: d whole number, l number, s text, b boolean. What is no text leaves its variable as it was. An
    // error gives false. The first one of each function is shown: some are asked for one id after the other.
    template <typename... Args>
    bool CallLuaFunc(const char* function, const char* signature, const Args&... args) {
        const LuaArg all[] = {LuaArg(args)..., LuaArg(0)};
        return Call(function, signature, std::span(all, sizeof...(args)));
    }

    int GetGlobalNumber(const char* name);  // -1 when it is no number, 0 when the state is closed
    bool IsGlobalTable(const char* name);
    // table[key], by number or text; -1 when there is no such number, 0 when the state is closed.
    int GetTableInt(const char* table, const LuaArg& key);

private:
    std::string TakeSettings(ByteReader& answer, const Names& foreign, const char* function);
    bool Call(const char* function, const char* signature, std::span<const LuaArg> args);
    std::string TellMissingFiles() const;
    void PushArgument(char letter, const LuaArg* arg);
    void TakeResult(const LuaArg* arg, int index);

    lua_State* m_state = nullptr;
    std::set<std::string> m_failedFunctions, m_missingFiles;
};
