// What the scripts of the game's data can read and change in the game. `session/lua_callbacks.h` implements
// it. A Lua state without a game uses the default results below.
#pragma once

#include <array>
#include <string>

class LuaGame {
public:
    virtual ~LuaGame() = default;

    virtual std::string GetMessageText(int /*number*/) { return {}; }

    // Adds a tab to the chat window or, if `isOn` is false, a tab with a window of its own. Returns the index
    // of the tab among all tabs of the same kind.
    virtual int AddChatTab(bool /*isOn*/, const std::string& /*name*/,
                           const std::array<int, 4>& /*x, y, width, height*/) {
        return -1;
    }
    virtual void SetChatTabOption(bool /*isOn*/, int /*tab*/, int /*option: 0 to 19*/, bool /*value*/) {}

    virtual void ReqEmotion(int /*emotion*/) {}

    // Returns 1 if the option of a slash command such as "/effect" is on, 0 if it is off, and -1 if the
    // command has no option.
    virtual int GetCmdOnOff(const std::string& /*command*/) { return -1; }
    virtual void SetCmdOnOff(const std::string& /*command*/, int /*value*/) {}

    virtual void AddTreeSkill(int /*list: 0 to 2*/, int /*skill*/, const std::string& /*name*/,
                              const std::array<int, 3>& /*position, highest level, can be raised*/) {}
    virtual void AddNeededSkill(int /*skill*/, int /*neededSkill*/, int /*neededLevel*/) {}
};
