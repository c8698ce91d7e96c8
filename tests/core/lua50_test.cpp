// Runs compiled scripts of Lua 5.0 that use all of its instructions. They must return the same as in Lua 5.0.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <lua.hpp>

#include "core/lua50_loader.h"
#include "core/lua_libraries.h"
#include "core/lua_state.h"
#include "tests/support/client_folder.h"

namespace {

// Opens the file in binary mode, so that no byte of a compiled script is changed. A file that
// can't be opened gives an empty string.
std::string Read(const std::string& name) {
    std::ifstream in(std::filesystem::path(LUA50_FOLDER) / name, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

// Runs a source or compiled chunk. Returns its result or its error. The chunk has an environment of its own,
// as after `setfenv`.
std::string RunChunk(const std::string& chunk) {
    lua_State* state = luaL_newstate();
    for (const auto library : {LuaLibrary::Base, LuaLibrary::String, LuaLibrary::Math, LuaLibrary::Table})
        OpenLuaLibrary(state, library);
    // Leaves a copy of the globals on the stack, which becomes the environment of the chunk.
    // Library functions that look into the real globals instead would show up as a difference.
    luaL_dostring(state, "local own = {} for name, value in pairs(_G) do own[name] = value end return own");
    if (LoadLuaScript(state, chunk, "buf")) {
        // The stack holds the table and above it the loaded function. They change places, because
        // lua_setfenv takes the table from the top and gives it to the function below.
        lua_insert(state, -2);
        lua_setfenv(state, -2);
        lua_pcall(state, 0, 1, 0);
    }
    // The top is now the result, the error of the run or, if loading failed, the message about
    // that. So one exit serves all cases. Numbers are turned into text here, while nil and tables
    // give "no text".
    const char* text = lua_tostring(state, -1);
    // The text belongs to the Lua state, so it must be copied before the state is closed.
    const std::string result = text != nullptr ? text : "no text";
    lua_close(state);
    return result;
}

}  // namespace

TEST(Lua50, CompiledScriptsReturnTheSame) {
    for (const std::string chunk : {"loops.lub", "loops-stripped.lub", "values.lub", "values-stripped.lub",
                                    "values.lua", "closures-stripped.lub"}) {
        // Cuts the name at the first "-" or ".", so loops.lub and loops-stripped.lub are both
        // compared with loops.txt.
        std::string expected = Read(chunk.substr(0, chunk.find_first_of("-.")) + ".txt");
        if (expected.ends_with('\n')) expected.pop_back();
        EXPECT_EQ(RunChunk(Read(chunk)), expected) << chunk;
    }
}

TEST(Lua50, SourceMayUseOldSyntax) {
    // Covers loops directly over a table, nested long brackets, `arg`-free old calls such as
    // collectgarbage(0), and numbers that touch the next word. In the case with `1e1do`, the loop
    // runs from 1 to 10 and returns at 2, where 'a', 31 and 2 are joined to "a312". Whatever is
    // done to old syntax must keep the line breaks, because the errors are expected with the line
    // numbers of the source.
    constexpr struct {
        const char *script, *result;
    } kScripts[] = {
        {R"(local all = "" for _, v in {4, 5} do all = all .. v end return all)", "45"},
        {R"(for _, f in {function() for _, v in {"inner"} do return v end end} do return f() end)", "inner"},
        {R"(return [[a [[b [=[ ]] c ]==] ]])", "a [[b [=[ ]] c ]==] "},
        {"--[[ a [[b]]\nc]] return collectgarbage(0) or collectgarbage('count') > 0 and 'counted'",
         "counted"},
        {"for i = 0x1, 1e1do if i==2then return 'a'..0x1F..i end end", "a312"},
        // Loops that are valid in Lua 5.1 must keep their meaning.
        {R"(for a, b in function(s, i) if i < s then return i + 1, s end end, 5, 3 do return a .. b end)",
         "45"},
        {R"(local t = setmetatable({1}, {__call = function() return "called" end}) for a in t do return a end)",
         "called"},
        {R"(return "for i in [[\"" .. [=[ do [[ ]=] .. #[[--[=[]])", "for i in [[\" do [[ 5"},
        // Errors must have the right line numbers and texts.
        {"--[[ [[\n]]\n]] for _ in\n{1}\ndo error('here') end", "[string \"buf\"]:5: here"},
        {"\xEF\xBB\xBF#!/usr/bin/lua\r\nerror('here')", "[string \"buf\"]:2: here"},
        {"\nfor i in do end", "[string \"buf\"]:2: unexpected symbol near 'do'"},
    };
    for (const auto& [script, result] : kScripts) EXPECT_EQ(RunChunk(script), result) << script;
}

TEST(Lua50, ListsMayHaveASizeField) {
    // If a list has a valid field `n`, that is its size and the functions keep it up to date. In
    // the first case `n` goes from 0 to 1 and 2, and then to 4 because "d" is put at place 4. In
    // the second, two removals bring it from 2 to 0, so a third gives nil and the "c" at place 3
    // is left alone.
    constexpr struct {
        const char *script, *result;
    } kScripts[] = {
        {R"(local l = {n = 0} table.insert(l, "b") table.insert(l, 1, "a") table.insert(l, 4, "d")
            return l.n .. l[1] .. l[2] .. l[4])",
         "4abd"},
        {R"(local l = {"a", "b", "c", n = 2} local all = table.remove(l, 1) .. table.remove(l) .. l.n
            return all .. (table.remove(l) or "-") .. l.n .. l[3])",
         "ab0-0c"},
        {R"(local l = {"a", n = 1} table.setn(l, 3) return l.n .. table.getn(l) .. l[1])", "33a"},
        {R"(local function count(...) return select("#", unpack(arg)) end return count(nil, 1, nil))", "3"},
        {R"(local l, all = {3, 2, 1, n = 2}, "" table.sort(l)
            table.foreachi(l, function(i, value) all = all .. i .. "=" .. value .. " " end)
            return all .. table.concat(l, "<") .. " " .. l[3])",
         "1=2 2=3 2<3 1"},
        // If the field `n` doesn't contain a valid size, it is ignored.
        {R"(local all = "" for _, n in {-1, 0 / 0, 1 / 0, 2 ^ 31, "9"} do
                local l = {"a", n = n} table.insert(l, "b") all = all .. table.getn(l) .. l[2]
            end return all)",
         "2b2b2b2b2b"},
        {"\ntable.insert({}, {}, 1)",
         "[string \"buf\"]:2: bad argument #2 to 'insert' (number expected, got table)"},
    };
    for (const auto& [script, result] : kScripts) EXPECT_EQ(RunChunk(script), result) << script;
}

TEST(Lua50, DamagedChunksAreRefused) {
    constexpr const char* kDamaged = "the compiled script is damaged";
    const std::string chunk = Read("loops-stripped.lub");
    // The first five bytes are the signature of Lua and the version. So even the shortest piece is
    // taken for a compiled script of Lua 5.0, not for source.
    for (std::size_t length = 5; length < chunk.size(); length += 7)
        EXPECT_EQ(RunChunk(chunk.substr(0, length)), kDamaged) << length;
    std::string strange = chunk;
    strange[6] = 8;  // Claims that integers have 8 bytes.
    EXPECT_EQ(RunChunk(strange), kDamaged);
    // Starts again from the intact chunk, so that the second kind of damage is tested on its own.
    strange = chunk;
    strange[strange.size() - 1] = '\xff';  // Gives the last instruction an invalid register.
    EXPECT_EQ(RunChunk(strange), kDamaged);
}

TEST(Lua50, DataFilesMayBeCompiledOnly) {
    TempClientFolder folder;
    // A plain Lua version of the `table` functions, loaded from a data file before the compiled
    // script.
    folder.Write("tables.lua", R"(table = {
        getn = function(t) return #t end,
        insert = function(t, value) t[#t + 1] = value end,
        concat = function(t, between)
            local all = t[1] or ""
            for i = 2, #t do all = all .. between .. t[i] end
            return all
        end})");
    folder.Write("values.lub", Read("values.lub"));
    folder.Write("damaged.lub", Read("values.lub").substr(0, 100));
    CLuaState lua;
    lua.Open();
    // `&&` runs the files in this order, and a failure of the first one skips the second.
    EXPECT_TRUE(lua.RunFile("tables") && lua.RunFile("values"));
    EXPECT_EQ(lua.GetGlobalNumber("many_number"), 12);
    EXPECT_FALSE(lua.RunFile("damaged"));
    // The message starts with the name of the file that was tried, including its extension.
    EXPECT_EQ(TempClientFolder::Errors(),
              std::vector<std::string>{"damaged.lub: the compiled script is damaged\n"});
}
