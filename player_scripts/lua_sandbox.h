// The Lua state of one player's script, with the other scripts that it can include. Its memory is limited.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/byte_reader.h"

struct lua_State;

class LuaSandbox {
public:
    explicit LuaSandbox(ByteReader message);  // `PlayerScript::Start` sends this.
    LuaSandbox(const LuaSandbox&) = delete;
    LuaSandbox& operator=(const LuaSandbox&) = delete;

    // Runs a function and catches errors in Lua. Returns the error, or an empty string.
    std::string RunProtected(int (*function)(lua_State*), void* argument);

    // Pushes the script that runs first onto the stack, as a function. Raises an error in Lua if the script
    // can't be read.
    void PushMainScript(lua_State* state);

private:
    struct Script {
        std::string chunkName, text;
    };

    // The name may lack the folder and ".lua", and can be in upper or lower case.
    const Script* Find(std::string_view name) const;
    static void PushScript(lua_State* state, const Script* script, const char* name);
    static int DoFile(lua_State* state);
    static int Require(lua_State* state);

    lua_State* m_state;  // Never closed. That would run code that the script may have left for this moment.
    std::string m_folder, m_mainName;
    std::map<std::string, Script> m_scripts;  // By names in lower case.
};
