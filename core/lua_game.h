// What the functions that the Lua data files call ask of the game. The session answers; a state without one
// gets these answers.
#pragma once

#include <array>
#include <string>

class LuaGame {
public:
    virtual ~LuaGame() = default;

    virtual std::string GetMessageText(int /*number*/) { return {}; }

    // A tab of the chat window ("On") or one that stands by itself; gives its number in its list.
    virtual int AddChatTab(bool /*isOn*/, const std::string& /*name*/,
                           const std::array<int, 4>& /*x, y, width, height*/) {
        return -1;
    }
    virtual void SetChatTabOption(bool /*isOn*/, int /*tab*/, int /*option: 0 to 19*/, bool /*value*/) {}

    virtual void ReqEmotion(int /*emotion*/) {}

    // The option that belongs to a slash command ("/effect"); -1 when there is none.
    virtual int GetCmdOnOff(const std::string& /*command*/) { return -1; }
    virtual void SetCmdOnOff(const std::string& /*command*/, int /*value*/) {}

    virtual void AddTreeSkill(int /*list: 0 to 2*/, int /*skill*/, const std::string& /*name*/,
                              const std::array<int, 3>& /*words 8 to 10 of the record*/) {}
    virtual void AddNeededSkill(int /*skill*/, int /*neededSkill*/, int /*neededLevel*/) {}
};
