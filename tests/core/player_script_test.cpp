/*
 * Runs Lua code written by players and checks that it can do its work but no harm. The AI scripts
 * go through PlayerScript: they are started, get a request and are polled until they answer with
 * an error text, which is empty on success. Settings files run in a CLuaState instead, between the
 * game's own files, and may change just part of what those define. In both cases, a script that
 * goes too far must end with an error and not take the test down with it.
 */
#include "core/player_script.h"

#include <gtest/gtest.h>

#include <array>

#include "core/lua_state.h"
#include "platform/clock.h"
#include "tests/support/client_folder.h"

namespace {

// Runs all these AI scripts at once, each for a companion that sees no actors. Returns their errors.
std::vector<std::string> RunAndGetErrors(std::span<const char* const> scripts) {
    // Declared before the scripts, so it is destroyed after them and the folder outlives
    // everything that reads from it.
    const TempClientFolder folder;
    std::vector<std::unique_ptr<PlayerScript>> all;
    for (const char* script : scripts) {
        // The next round overwrites this file, so a script must have been read by the time its
        // round ends.
        platform::WriteWholeFile("AI\\AI.lua", std::string_view(script));
        platform::WriteWholeFile("AI\\USER_AI\\Words.lua", "words = (words or 0) + 1");
        platform::WriteWholeFile("AI\\USER_AI\\Config.lua", "return {range = 3}, 4");
        all.push_back(std::make_unique<PlayerScript>());
        all.back()->Start(PlayerScript::Kind::Companion, "AI", "AI.lua");
        all.back()->SendRequest("");
    }
    std::vector<std::string> errors;
    for (const auto& script : all) {
        // An empty result means that there is no answer yet. All scripts have been started before
        // the first wait, so their running times overlap instead of adding up.
        auto answer = script->TakeResponse();
        for (; !answer; answer = script->TakeResponse()) platform::SleepMilliseconds(1);
        errors.push_back(answer->error);
        // An error ends the script for good, while one that has answered without an error keeps
        // running for further requests.
        EXPECT_EQ(script->IsRunning(), errors.back().empty());
    }
    return errors;
}

}  // namespace

// Each of these scripts runs forever, uses up the memory, or crashes its process.
TEST(PlayerScripts, HostileScriptsAreStopped) {
    // Some of these catch errors with pcall, or loop inside a coroutine or a finalizer. So it
    // isn't enough to raise an ordinary error at the limit, because the script would catch it and
    // carry on. Others spend their time in a single library call or in the Lua compiler, where a
    // count of executed instructions would hardly advance.
    constexpr std::array kScripts = {
        R"(("x"):rep(2^23):gsub("", ("%0"):rep(2^23)))",
        R"(loadstring("local a return a" .. (" or a"):rep(2000000)))",
        R"(local t = {} for i = 0, 29 do t[i + 1] = "[" .. 2 ^ i .. "] = 1" end
           table.remove(loadstring("return {" .. table.concat(t, ",") .. "}")(), 1))",
        R"(local t = {}  -- texts of one hash, which looks at each fifth letter
           for i = 1, 120000 do t[i] = ("xxx%04dx%04d"):format(i % 10000, i / 10000) .. ("x"):rep(116) end
           while true do for _, text in ipairs(t) do text:gsub("x", "y") end end)",
        R"(for f = 1, 150 do
               local names = {}
               for i = 1, 190 do names[i] = "v" .. f .. "_" .. i end
               for i = 1, 35 do loadstring("local " .. table.concat(names, ",")) end
           end
           while true do end)",
        R"(while true do end)",
        R"(while true do pcall(function() while true do end end) end)",
        R"(while true do coroutine.wrap(function() while true do end end)() end)",
        R"(local all, text = {}, ("x"):rep(2 ^ 20) while true do all[#all + 1] = text .. #all end)",
        R"(local all = {} while true do pcall(function() while true do all[#all + 1] = {} end end) end)",
        R"(local i = 0 while true do i = i + 1 pcall(dofile, ("./"):rep(i % 100) .. "AI/AI.lua") end)",
        R"(while true do print("x") TraceAI("x" .. math.random()) end)",
        R"(("x"):rep(2 ^ 20):find(("x?"):rep(2 ^ 20)))",
        R"(local list = {n = 2 ^ 31 - 2} assert(not pcall(table.sort, list)) table.insert(list, 1, 1))",
        R"(getmetatable(newproxy(true)).__gc = function() while true do end end collectgarbage())",
    };
    const auto errors = RunAndGetErrors(kScripts);
    // The test doesn't say which limit a script has to meet, so it accepts each of the three
    // messages.
    for (std::size_t i = 0; i < kScripts.size(); ++i)
        EXPECT_TRUE(errors[i].find("too long") != std::string::npos ||
                    errors[i].find("memory") != std::string::npos ||
                    errors[i].find("crashed") != std::string::npos)
            << kScripts[i] << ": " << errors[i];
}

TEST(PlayerScripts, ValidScriptsCanUseLibrariesAndOtherFiles) {
    // Words.lua adds 1 to a global, which shows how often it has run. With require it runs once,
    // however its path is spelled, and with dofile each time. A require that failed isn't
    // remembered, so the file can be tried again. Paths that leave the folder are refused, and so
    // is precompiled code. In the table script, setn cuts the list to one element, so the next
    // insert overwrites the second and gives "15".
    constexpr std::array kScripts = {
        R"(require "./AI/USER_AI/Words" require "user_ai\\words.lua" assert(words == 1)
           dofile "./ai/User_AI/Words.lua" assert(words == 2 and not pcall(dofile, "../AI/AI.lua")))",
        R"(local list, more = dofile "USER_AI/Config" assert(list.range == 3 and more == 4)
           assert(require "USER_AI/Config" ~= list and require "USER_AI/Config" == require "USER_AI/Config"))",
        R"(words = {} assert(not pcall(require, "USER_AI/Words"))  -- which adds 1 to them
           words = 1 require "USER_AI/Words" require "USER_AI/Words" assert(words == 2))",
        "\xEF\xBB\xBF-- from an editor that begins each file so",
        R"(local l = {3, 1, 2} table.sort(l) table.insert(l, 2, 9) assert(table.concat(l) == "1923")
           table.setn(l, 1) table.insert(l, 5) assert(table.concat(l) == "15")
           assert(select("#", unpack(l, 0, 3)) == 4 and select(2, unpack(l)) == 5 and not unpack(l, 3, 2))
           assert(not pcall(unpack, l, 0, 2 ^ 31 - 1) and not pcall(unpack, l, -2 ^ 31, 2 ^ 31 - 1)))",
        R"(for word in ("one two"):gfind("%a+") do last = word end assert(last == "two")
           assert(GetV(0) == 0 and GetV(1, 5) == -1 and IsMonster(5) == 0 and GetMsg(5) == nil))",
        R"(assert(not io and not os and not loadfile and not loadstring(string.dump(function() end))))",
    };
    const auto errors = RunAndGetErrors(kScripts);
    for (std::size_t i = 0; i < kScripts.size(); ++i) EXPECT_EQ(errors[i], "") << kScripts[i];
}

TEST(PlayerScripts, SettingsCanOnlyFillTablesAndCallOneFunction) {
    TempClientFolder folder;
    // ChangeKey adds page times the length of the name, so the calls that settings make can be
    // counted in keys.
    folder.Write("Tables.lua",
                 "List = {kept = 1, old = 1, call = function() end, deep = {kept = 1}} keys = 0\n"
                 "function ChangeKey(page, name, isOn) if isOn then keys = keys + page * #name end end");
    folder.Write("Others.lua", "Names = {1}");
    // This file belongs to the player, and runs before the game's own tables are loaded. The game's tables
    // and later settings may replace what it has set.
    folder.Write("Earlier.lua", "List = {kept = 9} ChangeKey = 9");
    // Each value has its own decimal place. Untouched tables give 1 + 1 * 10 + 1 * 100 = 111. The
    // sum becomes 0 if a function, a library or a table from another file has been changed.
    folder.Write("Sum.lua",
                 "sum = List.kept + List.old * 10 + List.deep.kept * 100 + (List.deep.new or 0) * 1000 + "
                 "keys * 10000\n"
                 "if type(List.call) ~= 'function' or not io.open or New or Names[1] ~= 1 then sum = 0 end");
    // Runs the files in a fresh Lua state and returns the sum, or 0 if the settings were refused.
    const auto run = [&](std::string_view settings) {
        folder.Write("Settings.lua", settings);
        CLuaState lua;
        lua.Open();
        EXPECT_TRUE(lua.RunFile("Others"));
        EXPECT_TRUE(lua.RunSettings("Earlier", lua.GetGlobalNames()));
        EXPECT_EQ(lua.GetGlobalNumber("ChangeKey"), 9);
        // Taken before Tables.lua runs, so that the names of the other files and libraries can be
        // told from its own. Settings can't change what belongs to these others, such as Names and
        // io.
        const CLuaState::Names others = lua.GetGlobalNames();
        EXPECT_TRUE(lua.RunFile("Tables"));
        const bool isRun = lua.RunSettings("Settings", others, "ChangeKey");
        EXPECT_TRUE(lua.RunFile("Sum"));
        // Refused settings must leave the tables with their old values.
        EXPECT_TRUE(isRun || lua.GetGlobalNumber("sum") == 111) << settings;
        return isRun ? lua.GetGlobalNumber("sum") : 0;
    };
    // Tables are merged and not replaced: deep gets new = 3 but keeps its old entry, so the sum is
    // 1 + 20 + 100 + 3000.
    EXPECT_EQ(run("List['old'] = 2 List.deep = {new = 3}"), 3121);
    // The first call adds 2 * 2 = 4 keys, which count 40000. The second has isOn = false and adds
    // nothing.
    EXPECT_EQ(run("ChangeKey(2, 'ab', true) ChangeKey(7, 'ab', false)"), 40111);
    // None of these assignments may take effect, yet the run as a whole succeeds. A table that
    // contains itself must not lead to endless copying.
    EXPECT_EQ(run("List.call = 5 List.deep = 5 List = List io = 5 List.me = List ChangeKey = 5 Names[1] = 5"),
              111);
    EXPECT_TRUE(TempClientFolder::Errors().empty());

    for (const char* bad :
         {"while true do end", "io.open('data/Tables.lua', 'w')", "ChangeKey({})",
          "List.old = ", "for i = 1, 2 ^ 20 do List[i] = i end", "List.text = ('x'):rep(2 ^ 21)"}) {
        // The list is shared and grows, so it is emptied to count the messages of this case alone.
        TempClientFolder::Errors().clear();
        EXPECT_EQ(run(bad), 0) << bad;
        ASSERT_EQ(TempClientFolder::Errors().size(), 1u) << bad;
        EXPECT_TRUE(TempClientFolder::Errors()[0].starts_with("data/Settings.lua"))
            << TempClientFolder::Errors()[0];
    }
}
