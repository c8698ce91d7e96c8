/*
 * Runs small scripts in CLuaState and checks the values, errors and requests that come out. The
 * fixture opens the state with a FakeLuaGame, which writes down the calls that it receives. Run
 * saves a script as script.lua in the data folder and runs it, and the test then reads globals,
 * the notes or the list of errors. The tests cover calls by signature, the choice between source
 * and compiled files, the time limit, the functions for data files and the limits on file access.
 */
#include "core/lua_state.h"

#include <gtest/gtest.h>

#include <ctime>

#include "platform/clock.h"
#include "tests/support/client_folder.h"

namespace {

// Records what Lua files request from the game.
class FakeLuaGame : public LuaGame {
public:
    std::string GetMessageText(int number) override { return "message " + std::to_string(number); }
    int AddChatTab(bool isOn, const std::string& name, const std::array<int, 4>& place) override {
        // Notes the first and the last number of the place, which is enough to see that the order
        // is kept.
        Note("tab", {isOn, place[0], place[3]}, name);
        return 7;
    }
    void SetChatTabOption(bool isOn, int tab, int option, bool value) override {
        Note("option", {isOn, tab, option, value});
    }
    void ReqEmotion(int emotion) override { m_emotion = emotion; }
    // Knows a single command. Others give -1, as for a command that doesn't exist.
    int GetCmdOnOff(const std::string& command) override { return command == "/effect" ? 1 : -1; }
    void SetCmdOnOff(const std::string& command, int value) override { Note("command", {value}, command); }
    void AddTreeSkill(int list, int skill, const std::string& name,
                      const std::array<int, 3>& words) override {
        Note("skill", {list, skill, words[0], words[2]}, name);
    }
    void AddNeededSkill(int skill, int needed, int level) override { Note("need", {skill, needed, level}); }

    std::string m_notes;
    int m_emotion = -1;

private:
    // Adds one entry such as "need 5 6 7; " or, with a text, "command 3 /effect; ". A test
    // compares the whole string, so the order and the absence of calls are checked too.
    void Note(const char* what, std::initializer_list<int> numbers, const std::string& text = "") {
        m_notes += what;
        for (const int number : numbers) m_notes += ' ' + std::to_string(number);
        m_notes += text.empty() ? "; " : ' ' + text + "; ";
    }
};

class LuaState : public testing::Test {
protected:
    LuaState() { m_lua.Open(&m_game); }

    // Each call overwrites the previous script, but globals stay in the state until it is opened
    // again.
    bool Run(std::string_view script) {
        m_folder.Write("script.lua", script);
        return m_lua.RunFile("script");
    }

    TempClientFolder m_folder;
    // Declared before m_lua, because the state holds a pointer to the game and must be destroyed
    // first.
    FakeLuaGame m_game;
    CLuaState m_lua;
};

}  // namespace

TEST_F(LuaState, PassesValuesBySignature) {
    ASSERT_TRUE(Run(
        "function f(a, b, c, d) calls = (calls or 0) + 1; return a, b, c, d, 'x' end t = {[3] = 5, k = 6}"));
    int whole = 0;
    double real = 0;
    std::string text;
    bool boolean = false;
    // Letters before ">" are arguments and those after it are results: d is an int, l a double, s
    // a string and b a bool. The variables for the results are passed as pointers, in the same
    // order. The fifth value that `f` returns has no letter and is dropped.
    EXPECT_TRUE(
        m_lua.CallLuaFunc("f", "dlsb>dlsb", -5, 0.5, "\xb0\xa1", true, &whole, &real, &text, &boolean));
    EXPECT_TRUE(whole == -5 && real == 0.5 && text == "\xb0\xa1" && boolean);
    EXPECT_TRUE(m_lua.CallLuaFunc("f", ""));
    // Scripts pass colours as unsigned 32-bit numbers. If such a number is too large for an `int`, the result
    // is negative. If a result isn't a string, the string variable keeps its value.
    EXPECT_TRUE(m_lua.CallLuaFunc("f", "lb>ds", 4294967295.0, false, &whole, &text));
    EXPECT_EQ(whole, -1);
    EXPECT_EQ(text, "\xb0\xa1");
    EXPECT_TRUE(m_folder.Errors().empty());

    // The type `x` is unknown. The function is still called, with nil as its first argument.
    EXPECT_TRUE(m_lua.CallLuaFunc("f", "xd>ds", 8, &whole, &text));
    // The second result is the number 8, and a number is accepted where a string is wanted.
    EXPECT_EQ(text, "8");
    // Four calls have reached `f`, including the one with the unknown type.
    EXPECT_EQ(m_lua.GetGlobalNumber("calls"), 4);
    EXPECT_FALSE(m_lua.CallLuaFunc("missing", "d", 1));
    EXPECT_FALSE(m_lua.CallLuaFunc("missing", "d", 2));  // The error is reported only once.
    EXPECT_EQ(m_folder.Errors().size(), 2u);
    EXPECT_EQ(m_folder.Errors()[0], "invalid option (x)");

    EXPECT_EQ(m_lua.GetTableInt("t", 3), 5);
    EXPECT_EQ(m_lua.GetTableInt("t", "k"), 6);
    // A missing key gives -1, and so does a global that isn't a table.
    EXPECT_EQ(m_lua.GetTableInt("t", 4), -1);
    EXPECT_EQ(m_lua.GetTableInt("f", 4), -1);
    EXPECT_TRUE(m_lua.IsGlobalTable("t"));
    EXPECT_FALSE(m_lua.IsGlobalTable("f"));
    // Opening again starts with a new state, so `calls` is gone and reads as -1. A closed state
    // gives 0 instead.
    m_lua.Open();
    EXPECT_EQ(m_lua.GetGlobalNumber("calls"), -1);
    m_lua.Close();
    EXPECT_EQ(m_lua.GetGlobalNumber("calls"), 0);
    EXPECT_FALSE(m_lua.RunFile("script"));
}

TEST_F(LuaState, PrefersTheCompiledFile) {
    m_folder.Write("both.lua", "from = 1");
    m_folder.Write("both.lub", "from = 2");
    EXPECT_TRUE(m_lua.RunFile("both"));
    EXPECT_EQ(m_lua.GetGlobalNumber("from"), 2);
    // This file was compiled by Lua 5.1. Such files aren't run, because nothing checks their code.
    ASSERT_TRUE(
        Run("io.output('data/both.lub'):write(string.dump(function() from = 3 end)) io.output():close()"));
    EXPECT_TRUE(m_lua.RunFile("both"));
    EXPECT_EQ(m_lua.GetGlobalNumber("from"), 1);
    // The functions that load code from within a script must refuse compiled code as well. `load`
    // gets its text in pieces, and source that is split into "from" and " = 4" must still work.
    EXPECT_TRUE(Run(R"(
        compiled = string.dump(function() from = 3 end)
        assert(not loadstring(compiled) and not loadfile("data/both.lub") and not pcall(dofile, "data/both.lub"))
        local pieces = {compiled}
        assert(not load(function()
            local piece = pieces[1]; pieces[1] = nil; return piece
        end))
        pieces = {"from", " = 4"}
        local next = 0
        load(function() next = next + 1; return pieces[next] end)()
        assert(from == 4 and loadstring("return 5")() == 5)
    )"));

    m_folder.Write("empty.lua", "");
    // Files that are missing or empty make RunFile return false, but they aren't reported at this
    // point.
    EXPECT_FALSE(m_lua.RunFile("missing") || m_lua.RunFile("empty"));
    EXPECT_TRUE(m_folder.Errors().empty());
    EXPECT_FALSE(Run("syntax error"));
    EXPECT_FALSE(Run("error({})"));
    EXPECT_EQ(m_folder.Errors().size(), 2u);
    EXPECT_EQ(m_folder.Errors()[1], "script.lua: error object is a table value\n");
    m_lua.CallLuaFunc("nowhere", "");
    // The error of a failed call also names the files that weren't found before, since the
    // function may have been meant to come from there. The empty file isn't among them.
    EXPECT_EQ(m_folder.Errors()[2], "attempt to call a nil value\nMissing: missing.lua\n");
}

TEST_F(LuaState, StopsEndlessScripts) {
    // Counts 100000 ticks in a second of processor time instead of 1000, so the limit is reached a
    // hundred times sooner.
    platform::SetClockForTests(
        [] { return static_cast<std::uint32_t>(std::clock() / (CLOCKS_PER_SEC / 100000)); });
    // `pcall` may catch the first stop, but the script must not be able to go on for long after
    // it. The call of `f` without `pcall` is stopped as well.
    EXPECT_FALSE(Run("function f() while true do end end pcall(f) f()"));
    EXPECT_FALSE(m_lua.CallLuaFunc("f", ""));
    // Comes before the ASSERT below, which would leave the test at once and keep the fast clock
    // for the others.
    platform::SetClockForTests(nullptr);
    ASSERT_EQ(m_folder.Errors().size(), 2u);
    EXPECT_TRUE(m_folder.Errors()[0].starts_with("script.lua: ")) << m_folder.Errors()[0];
    EXPECT_NE(m_folder.Errors()[1].find("too long"), std::string::npos) << m_folder.Errors()[1];
}

TEST_F(LuaState, ProvidesTheFunctionsForDataFiles) {
    ASSERT_TRUE(Run(R"(
        n = SetSubChatWndList("On", "name", 1, 2, 3, 4)
        SetSubChatWndOption("Off", 2, 20, 1)
        SetSubChatWndOption("On", 2, 21, 1)
        SetSubChatWndOption("On", 2, 0, 1)
        c_SetCmdOnOffList("/effect", 3)
        c_SetCmdOnOffList("", 3)
        c_AddSkillList(0, 2100, "A", 1, 2, 3)
        c_AddSkillList(1, 5, "B", 1, 2, -1)
        c_AddSkillList(1, 5, "C", -1, 2, 3)
        c_AddSkillList(3, 5, "D", 1, 2, 3)
        c_AddNeedSkillList(5, 6, 7)
        c_AddNeedSkillList(5, -1, 7)
        on, off = c_GetCmdOnOffValue("/effect"), c_GetCmdOnOffValue("")
        red, blue, none = RGB(255, 0, 0), RGB(0, 0, 1), RGB(256, 0, 0)
        text = c_GetMsgString(3) == "message 3" and c_GetMsgString(-1) == "" and 1 or 0
        traced = TraceValue("seen") == "seen" and 1 or 0
    )"));
    // Options count from 1 in scripts and from 0 in the game, so 20 arrives as 19, while 0 and 21
    // are dropped. Skill 2100 is given for list 0 but arrives in list 2. Also dropped are the
    // empty command, list 3, a first word of -1 and a needed skill of -1. A third word of -1 is
    // passed on.
    EXPECT_EQ(m_game.m_notes,
              "tab 1 1 4 name; option 0 2 19 1; command 3 /effect; skill 2 2100 1 3 A; skill 1 5 1 -1 B; "
              "need 5 6 7; ");
    const struct {
        const char* name;
        int value;
    } globals[] = {{"n", 7},        {"on", 1},   {"off", -1}, {"red", 255},
                   {"blue", 65536}, {"none", 0}, {"text", 1}, {"traced", 1}};
    for (const auto& global : globals)
        EXPECT_EQ(m_lua.GetGlobalNumber(global.name), global.value) << global.name;
    EXPECT_EQ(m_folder.Errors(), std::vector<std::string>{"seen"});

    ASSERT_TRUE(Run("e = c_ReqEmotion(58)"));
    EXPECT_EQ(m_lua.GetGlobalNumber("e"), m_game.m_emotion);
    // The game may get any emotion from 58 to 63 for the request of 58, and the script is told
    // which one it was.
    EXPECT_TRUE(m_game.m_emotion >= 58 && m_game.m_emotion <= 63);
    ASSERT_TRUE(Run("e = c_ReqEmotion(-5)"));
    EXPECT_EQ(m_lua.GetGlobalNumber("e"), -5);
    // A negative number is returned to the script but isn't passed on to the game.
    EXPECT_NE(m_game.m_emotion, -5);
}

TEST_F(LuaState, KeepsScriptsInTheClientFolder) {
    // Creates the folder data/written. `require("data/written")` below must find the script written.lua
    // nevertheless.
    m_folder.Write("written\\beside.lua", "");
    // Names may differ in case and in the kind of slash and still mean the same file. `written` is
    // set to 6 before `require`, so the 5 afterwards proves that `require` has run the file,
    // although `dofile` had run it before.
    EXPECT_TRUE(Run(R"(
        assert(os.execute == nil and io.popen == nil)
        assert(not io.open("..\\outside.txt", "w"))
        assert(not io.open("/etc/passwd"))
        assert(not os.remove("..\\outside.txt") and not os.rename("data", "../data"))
        assert(not loadfile("/etc/passwd") and not pcall(dofile, "/etc/passwd"))
        assert(not pcall(io.lines, "/etc/passwd") and not pcall(io.output, "/tmp/outside.txt"))
        local file = assert(io.open("DATA\\Written.lua", "w"))
        file:write("written = 5")
        file:close()
        dofile("data/written.lua")
        for line in io.lines("data\\written.lua") do assert(line == "written = 5") end
        written = 6
        assert(require("data/written") and require("Data\\Written.lua") and written == 5)
        assert(not pcall(require, "/etc/passwd") and not pcall(require, "data/missing"))
    )"));
    EXPECT_EQ(m_lua.GetGlobalNumber("written"), 5);
    // Refused paths are told to the script, as nil or as an error that `pcall` can catch. They
    // don't appear among the reported errors.
    EXPECT_EQ(m_folder.Errors(), std::vector<std::string>{});
}

TEST_F(LuaState, MovesDataFilesByPlainNameOnly) {
    m_folder.Write("old\\a.lua", "a");
    m_folder.Write("old\\b.lua", "b");
    m_folder.Write("new\\b.lua", "newer");
    // The first file is moved, and the folders of its target are created. The second stays,
    // because the target already has a file of that name. The third name contains a path, so
    // nothing is moved and the folder "moved" isn't created.
    EXPECT_TRUE(Run(R"(
        c_ChangeDirectoryOfDatas("a.lua", "data\\old", "data\\new\\deep")
        c_ChangeDirectoryOfDatas("b.lua", "data\\old", "data\\new")
        c_ChangeDirectoryOfDatas("..\\old\\b.lua", "data\\old", "data\\moved")
    )"));
    EXPECT_TRUE(FileExists("new\\deep\\a.lua") && FileExists("old\\b.lua"));
    EXPECT_FALSE(FileExists("old\\a.lua") || FileExists("moved"));
}
