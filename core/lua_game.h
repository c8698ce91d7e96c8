// The part of the game that the functions for Lua data files need. The session implements it. A Lua state
// without a game gets the default results below.
#pragma once

#include <array>
#include <string>

class LuaGame {
public:
    virtual ~LuaGame() = default;

    virtual std::string GetMessageText(int /*number*/) { return {}; }

    // Adds a tab to the chat window or, if `isOn` is false, a tab with a window of its own. Returns the
    // number of the tab in its list.
    virtual int AddChatTab(bool /*isOn*/, const std::string& /*name*/,
                           const std::array<int, 4>& /*x, y, width, height*/) {
        return -1;
    }
    virtual void SetChatTabOption(bool /*isOn*/, int /*tab*/, int /*option: 0 to 19*/, bool /*value*/) {}

    virtual void ReqEmotion(int /*emotion*/) {}

    // Returns the option of a slash command ("/effect"), or -1 if there is none.
    virtual int GetCmdOnOff(const std::string& /*command*/) { return -1; }
    virtual void SetCmdOnOff(const std::string& /*command*/, int /*value*/) {}

    virtual void AddTreeSkill(int /*list: 0 to 2*/, int /*skill*/, const std::string& /*name*/,
                              const std::array<int, 3>& /*position, highest level, can be raised*/) {}
    virtual void AddNeededSkill(int /*skill*/, int /*neededSkill*/, int /*neededLevel*/) {}
};
