// Scripts that players bring along, as opposed to those of the game's data. They see the functions that they
// are given and the language's own for numbers, texts and tables. Of all files they reach only the scripts
// beside them, as source; and one that takes too long or too much memory fails.
#pragma once

#include <array>
#include <cstddef>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct lua_State;

// What a script passes to a function of the game, and what it gets back. Arguments count from 0.
class LuaCall {
public:
    static constexpr int kMaxArguments = 8;

    bool Has(int argument) const { return argument < m_count; }
    int Int(int argument) const;                        // 0: it is no number
    const std::string& Text() const { return m_text; }  // the first argument

    void Give(double value) { m_results.push_back(value); }            // one more result
    void GiveInTable(double value) { Give(value), m_isTable = true; }  // one more entry of the only result

private:
    friend class LuaSandbox;

    int m_count = 0;
    std::array<double, kMaxArguments> m_numbers{};
    std::string m_text;
    std::vector<double> m_results;
    bool m_isTable = false;
};

class LuaSandbox {
public:
    using Function = std::function<void(LuaCall&)>;

    // `folder`: that of its scripts, below the client folder ("AI").
    explicit LuaSandbox(std::string folder) : m_folder(std::move(folder)) {}
    ~LuaSandbox() { Close(); }
    LuaSandbox(const LuaSandbox&) = delete;
    LuaSandbox& operator=(const LuaSandbox&) = delete;

    void Add(const char* name, Function function);  // before `Run`
    // Both are false when the script fails; it can't be called after that.
    bool Run(const std::string& file);  // within the folder
    bool Call(const char* function, int argument);
    // A script that only fills tables, which the game's data files made: what it put there goes into `data`,
    // the state that holds them. It sees no function at all.
    bool RunSettings(const std::string& file, lua_State* data);
    bool IsOpen() const { return m_state != nullptr; }
    const std::string& GetError() const { return m_error; }
    void Close();

private:
    // The script side of things (lua_sandbox.cpp)
    struct Gate;

    bool Open();
    bool Load(const std::string& file);
    void StartClock();
    bool End(int status);  // of a call
    bool Fail();
    bool ReadScript(std::string_view name);  // into `m_script`

    std::string m_folder;
    std::vector<std::pair<std::string, Function>> m_functions;
    lua_State* m_state = nullptr;
    std::string m_error;
    LuaCall m_call;
    std::string m_script, m_scriptName;
    std::set<std::string> m_included;
    std::size_t m_memory = 0;       // bytes in use
    int m_steps = 0;                // of the call that runs, each some instructions
    std::uint32_t m_startTime = 0;  // of that call, milliseconds
    bool m_isLate = false;          // that call is to end
};
