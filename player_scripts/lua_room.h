// The Lua state in which one player's script lives, and the scripts that it can include. It has little
// memory.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/byte_reader.h"

struct lua_State;

class LuaRoom {
public:
    explicit LuaRoom(ByteReader letter);  // from `PlayerScript::Start`
    LuaRoom(const LuaRoom&) = delete;
    LuaRoom& operator=(const LuaRoom&) = delete;

    // Runs a function in which errors may happen. Gives what went wrong, or nothing.
    std::string Try(int (*function)(lua_State*), void* argument);

    // The script that runs first, as a function on the stack. An error where it can't be read.
    void PushMainScript(lua_State* state);

private:
    struct Script {
        std::string chunkName, text;
    };

    const Script* Find(std::string_view name) const;  // as scripts write it
    static void Push(lua_State* state, const Script* script, const char* name);
    static int DoFile(lua_State* state);
    static int Require(lua_State* state);

    lua_State* m_state;  // ends with the process: closing it would run what the script left for that moment
    std::string m_folder, m_mainName;
    std::map<std::string, Script> m_scripts;  // by their names in small letters
};
