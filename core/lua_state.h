// Runs the Lua data files and calls their functions.
#pragma once

#include <concepts>
#include <set>
#include <span>
#include <string>
#include <variant>

#include "core/byte_reader.h"
#include "core/lua_game.h"

struct lua_State;

// An argument for a Lua function, or a pointer to a variable that receives one of its results.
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

    // Starts with an empty state, without anything that earlier files have defined. `game` must outlive the
    // state. If it is null, the functions of the data files get default results.
    bool Open(LuaGame* game = nullptr);
    void Close();

    // Runs the file with the extension ".lub", or ".lua" if there is none. Returns false if both are missing,
    // without reporting it. An error in the script is shown.
    bool RunFile(const char* name, bool inDataFolder = true);

    using Names = std::set<std::string>;
    Names GetGlobalNames() const;  // Leaves out globals that only settings files have set.
    // Runs a settings file (".lua") from the data folder. Players share such files, so the script runs in a
    // sandbox, and only its results are used: it can set globals, except those in `foreign`, and call
    // `function` with numbers and texts. Tables keep the entries that the file doesn't set. Returns the same
    // as `RunFile`.
    bool RunSettings(const char* name, const Names& foreign, const char* function = "");

    // Calls a Lua function: `CallLuaFunc("GetName", "ds>s", 5, "x", &text)`. The signature has a letter for
    // each argument and, after ">", for each result: d integer, l floating-point number, s text, b boolean.
    // If the function should return a text but returns something else, the variable keeps its value. Returns
    // false after an error. Only the first error of each function is shown, because some functions are called
    // for many ids in a row.
    template <typename... Args>
    bool CallLuaFunc(const char* function, const char* signature, const Args&... args) {
        const LuaArg all[] = {LuaArg(args)..., LuaArg(0)};
        return Call(function, signature, std::span(all, sizeof...(args)));
    }

    // Returns -1 if the global is no number, or 0 if the state is closed.
    int GetGlobalNumber(const char* name);
    bool IsGlobalTable(const char* name);
    // Returns table[key], where `key` is a number or a text. Returns -1 if there is no such number, or 0 if
    // the state is closed.
    int GetTableInt(const char* table, const LuaArg& key);

private:
    std::string ApplySettings(ByteReader& answer, const Names& foreign, const char* function);
    bool Call(const char* function, const char* signature, std::span<const LuaArg> args);
    std::string ListMissingFiles() const;
    void PushArgument(char letter, const LuaArg* arg);
    void StoreResult(const LuaArg* arg, int index);

    lua_State* m_state = nullptr;
    std::set<std::string> m_failedFunctions, m_missingFiles;
};
