/*
 * Runs hostile or greedy scripts in LuaSandbox and checks that each one ends with an error instead
 * of blocking or exhausting the program. Most scripts go through ErrorOf, which writes AI.lua,
 * runs it and returns the error text. A faster clock makes the time limit come early. The last
 * test covers CLuaState::RunSettings, which lets a settings file change values in existing tables
 * and nothing else.
 */
#include "core/lua_sandbox.h"

#include <gtest/gtest.h>

#include <ctime>

#include "core/lua_state.h"
#include "platform/clock.h"
#include "tests/support/client_folder.h"
#include "tests/support/test_clock.h"

namespace {

// Ten times as fast as others, so that no script is waited for long.
std::uint32_t HastyClock() { return static_cast<std::uint32_t>(std::clock() / (CLOCKS_PER_SEC / 10000)); }

class Sandbox : public testing::Test {
protected:
    Sandbox() { platform::SetClockForTests(HastyClock); }
    // Null brings the normal clock back for the tests that follow.
    ~Sandbox() override { platform::SetClockForTests(nullptr); }

    // "" when the script has run.
    std::string ErrorOf(std::string_view script) {
        platform::WriteWholeFile("AI\\AI.lua", script);
        return m_lua.Run("AI.lua") ? "" : m_lua.GetError();
    }

    // Declared before the sandbox, so the folder exists when the sandbox is made and is still
    // there when it is destroyed.
    ClientFolder m_folder;
    LuaSandbox m_lua{"AI"};
};

}  // namespace

TEST_F(Sandbox, NoScriptLastsForEver) {
    // An empty `error` means that the script must run through. Otherwise the text must occur
    // somewhere in the message. The cases share one sandbox, so a stopped script must not keep the
    // next one from running.
    const struct {
        const char* script;
        const char* error;
    } cases[] = {
        {"while true do end", "AI.lua:1: the script takes too long"},
        {"pcall(function() while true do end end)", "too long"},
        {"function f() while true do pcall(coroutine.wrap(f)) end end f()", "too long"},
        {"local t = ('x'):rep(2 ^ 23) while true do t:upper() end", "too long"},
        {"load(collectgarbage)", "too long"},
        // All texts that an error of the limit's might have are there, so that none of them needs memory.
        {"k = {'late', '1'} for _, t in ipairs{'', 'late'} do k[t] = 'AI/AI.lua:1: ' .. t end "
         "local function f() while true do end end xpcall(f, f)",
         "too long"},
        {"getmetatable(newproxy(true)).__gc = function() while true do end end", "newproxy"},
        {"string.find(('a'):rep(40), ('a?'):rep(40) .. ('a'):rep(40))", "pattern"},
        {"for _ in ('('):rep(2 ^ 16):gmatch('%b()') do end", "pattern"},
        {"('a'):rep(2 ^ 16):find(('a'):rep(2 ^ 15) .. 'b', 1, true)", "pattern"},
        {"(''):match(('a*'):rep(2 ^ 16))", "pattern"},
        {"unpack({}, 0, 2 ^ 31 - 1)", "too many"},
        {"unpack({}, 2 ^ 60, 2 ^ 60 + 4096)", "too many"},
        {"assert(select('#', unpack({1, 2, 3}, 2)) == 2 and unpack({7}) == 7)", ""},
        {"table.insert({}, -2 ^ 31, 1)", "place"},
        {"table.insert({}, 2 ^ 31, 1)", "place"},
        {"assert(string.rep('', 2 ^ 31 - 1) == '')", ""},
        {"local l = {3, 1, 2} table.sort(l) table.insert(l, 2, 9) assert(table.concat(l) == '1923')", ""},
        {"assert((' key = some value '):gsub('^%s*([^=]-)%s*=%s*(.-)%s*$', '%2:%1') == 'some value:key')",
         ""},
        {"local l = {1, 2, 3} table.setn(l, 1) table.insert(l, 5) assert(table.concat(l) == '15')", ""},
        {"for word in ('one two'):gfind('%a+') do last = word end assert(last == 'two')", ""},
    };
    for (const auto& [script, error] : cases) {
        const std::string told = ErrorOf(script);
        const bool isExpected = *error == 0 ? told.empty() : told.find(error) != std::string::npos;
        EXPECT_TRUE(isExpected) << script << ": " << told;
    }
}

TEST_F(Sandbox, AFullOneFailsAsOthersDo) {
    const TestClock clock(0);
    // Fills the memory in three rounds, with pieces of 1 MB, 1 KB and one character, so that
    // hardly a gap is left. The number before each piece makes every string different, as Lua
    // stores equal short strings once. `pcall` catches the failure of each round, so the script
    // itself ends without an error.
    EXPECT_EQ(ErrorOf("function AI(id) seen = id end\n"
                      "all, long = {}, ('x'):rep(2 ^ 20)\n"
                      "for _, size in ipairs({2 ^ 20, 2 ^ 10, 1}) do\n"
                      "  pcall(function() while true do all[#all + 1] = #all .. long:sub(1, size) end end)\n"
                      "end"),
              "");
    // Each name is new and needs memory of its own. The failure must close the sandbox and not end
    // the program.
    for (int i = 0; i < 1000 && m_lua.IsOpen(); ++i) m_lua.Call(("AI" + std::to_string(i)).c_str(), i);
    EXPECT_FALSE(m_lua.IsOpen());
}

TEST_F(Sandbox, SettingsOnlyFillTables) {
    m_folder.Write("Tables.lua", "List = {kept = 1, old = 1, call = function() end, deep = {kept = 1}}");
    const auto run = [&](std::string_view settings) {
        m_folder.Write("Settings.lua", settings);
        CLuaState lua;
        lua.Open();
        EXPECT_TRUE(lua.RunFile("Tables"));
        const bool isRun = lua.RunSettings("Settings");
        // Each digit of the sum shows one value. The sum turns negative only if the function and
        // `io` are untouched and no global `New` has appeared.
        m_folder.Write(
            "Sum.lua",
            "sum = List.kept + List.old * 10 + List.deep.kept * 100 + (List.deep.new or 0) * 1000\n"
            "if type(List.call) == 'function' and io.open and not New then sum = -sum end");
        EXPECT_TRUE(lua.RunFile("Sum"));
        return isRun ? -lua.GetGlobalNumber("sum") : 0;
    };
    // The digits from the right: kept is still 1, old is now 2, deep.kept survives as 1 and
    // deep.new is 3. So deep is merged, not replaced.
    EXPECT_EQ(run("List['old'] = 2 List.deep = {new = 3}"), 3121);
    // A value of another type doesn't replace a function or a table, so the sum is that of the
    // original values.
    EXPECT_EQ(run("List.call = 5 List.deep = 5 List = List io = 5 List.me = List"), 111);
    EXPECT_EQ(run("while true do end"), 0);
    EXPECT_EQ(run("io.open('data/Tables.lua', 'w')"), 0);
    // The endless script and the one that uses `io` have each left one error.
    EXPECT_EQ(ClientFolder::Errors().size(), 2u);
}
