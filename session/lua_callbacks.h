// The session's functions that Lua data files can call, for example to add skills to the skill trees.
#pragma once

#include "core/lua_game.h"

class CSession;

class LuaCallbacks : public LuaGame {
public:
    explicit LuaCallbacks(CSession& session) : m_session(session) {}

    std::string GetMessageText(int number) override;
    int AddChatTab(bool isOn, const std::string& name, const std::array<int, 4>& place) override;
    void SetChatTabOption(bool isOn, int tab, int option, bool value) override;
    void ReqEmotion(int emotion) override;
    int GetCmdOnOff(const std::string& command) override;
    void SetCmdOnOff(const std::string& command, int value) override;
    void AddTreeSkill(int list, int skillId, const std::string& name,
                      const std::array<int, 3>& words) override;
    void AddNeededSkill(int skillId, int neededSkillId, int neededLevel) override;

private:
    CSession& m_session;
};
