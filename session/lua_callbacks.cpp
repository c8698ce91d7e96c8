/*
 * Carries out requests from Lua on the session: it looks up texts, adds chat tabs, shows emotions,
 * switches command options and builds skill trees. Order matters to the script: a tab must exist
 * before its options are set, and a skill before its requirements are added, because these calls
 * silently do nothing if they find no target.
 */
#include "session/lua_callbacks.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/higher_layers.h"
#include "session/options.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/skills/skill_book.h"

std::string LuaCallbacks::GetMessageText(int number) { return MsgStr(TextId{number}); }

int LuaCallbacks::AddChatTab(bool isOn, const std::string& name, const std::array<int, 4>& place) {
    auto& tabs = isOn ? m_session.m_chat.tabsOn : m_session.m_chat.tabsOff;
    const int number = static_cast<int>(tabs.size());
    // The limit applies to both groups together. When it is reached, the number is still returned,
    // but no tab has been added for it.
    if (m_session.m_chat.tabsOn.size() + m_session.m_chat.tabsOff.size() >= kMaxChatTabs) return number;
    ChatTabInfo& tab = tabs[number];
    tab.name = TruncateText(name, kMaxTabNameBytes);
    tab.x = place[0];
    tab.y = place[1];
    tab.width = place[2];
    tab.height = place[3];
    return number;
}

void LuaCallbacks::SetChatTabOption(bool isOn, int tab, int option, bool value) {
    auto& tabs = isOn ? m_session.m_chat.tabsOn : m_session.m_chat.tabsOff;
    const auto found = tabs.find(tab);
    // Checks the option too, as it is used as an index into `shows`.
    if (found == tabs.end() || option < 0 || option >= std::ssize(found->second.shows)) return;
    found->second.shows[option] = value;
}

void LuaCallbacks::ReqEmotion(int emotion) { GetSessionGame().ShowEmotion(emotion); }

int LuaCallbacks::GetCmdOnOff(const std::string& command) {
    const bool* option = GetCommandOption(command);
    // -1 means that there is no such option; otherwise the result is 0 or 1.
    return option ? *option : -1;
}

void LuaCallbacks::SetCmdOnOff(const std::string& command, int value) {
    bool* option = GetCommandOption(command);
    if (option == nullptr) return;
    *option = value != 0;
    // The command is also listed, once, whichever value was set. Its number comes from parsing
    // alone, so the command isn't run.
    auto& commands = m_session.m_tables.switchCommands;
    if (std::ranges::find(commands, command, &ChatCommand::text) != commands.end()) return;
    commands.push_back({command, ParseWithoutExecuting(command).number});
}

void LuaCallbacks::AddTreeSkill(int list, int skillId, const std::string& name,
                                const std::array<int, 3>& words) {
    auto& trees = m_session.m_skillBook.trees;
    if (list < 0 || list >= std::ssize(trees)) return;
    SkillInfo skill;
    skill.id = skillId;
    skill.name = name;
    skill.treePos = words[0];
    skill.maxLevel = words[1];
    skill.isTreeUpgradable = words[2] != 0;
    trees[list].Add(skill);
}

void LuaCallbacks::AddNeededSkill(int skillId, int neededSkillId, int neededLevel) {
    const auto need = [&](SkillInfo& skill) { skill.needs.push_back({neededSkillId, neededLevel}); };
    // Stops at the first tree that contains the skill, so the same skill in a later tree doesn't
    // get the requirement.
    for (SkillList& tree : m_session.m_skillBook.trees)
        if (tree.Edit(skillId, need)) return;
}
