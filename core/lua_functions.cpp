#include "core/lua_functions.h"

#include <cstdlib>
#include <lua.hpp>
#include <string>

#include "core/error_msg.h"
#include "core/lua_game.h"
#include "platform/files.h"

namespace {

LuaGame& Game(lua_State* state) { return *static_cast<LuaGame*>(lua_touserdata(state, lua_upvalueindex(1))); }

int Int(lua_State* state, int index) { return static_cast<int>(lua_tointeger(state, index)); }

std::string Text(lua_State* state, int index) {
    std::size_t length = 0;
    const char* text = lua_tolstring(state, index, &length);
    return text == nullptr ? std::string() : std::string(text, length);
}

int PushText(lua_State* state, const std::string& text) {
    lua_pushlstring(state, text.data(), text.size());
    return 1;
}

int PushInt(lua_State* state, int value) {
    lua_pushinteger(state, value);
    return 1;
}

// Lua arguments: (text). Shows the text in a message box, and returns it.
int TraceValue(lua_State* state) {
    const std::string text = Text(state, 1);
    ErrorMsg(text, "Lua error");
    return PushText(state, text);
}

// Lua arguments: (number of a message). Returns its text.
int GetMsgString(lua_State* state) {
    const int number = Int(state, 1);
    return PushText(state, number < 0 ? std::string() : Game(state).GetMessageText(number));
}

// Lua arguments: (list, name, x, y, width, height). Adds a chat tab and returns its number. The list is "On"
// for tabs in the chat window. Any other text stands for tabs in windows of their own.
int SetSubChatWndList(lua_State* state) {
    const bool isOn = Text(state, 1) == "On";
    const std::array place = {Int(state, 3), Int(state, 4), Int(state, 5), Int(state, 6)};
    return PushInt(state, Game(state).AddChatTab(isOn, Text(state, 2), place));
}

// Lua arguments: (list, tab, option, value). Sets whether a chat tab shows one kind of chat lines. `option`
// is the number of that kind, from 1 to 20.
int SetSubChatWndOption(lua_State* state) {
    const int option = Int(state, 3);
    if (option < 1 || option > 20) return 0;
    Game(state).SetChatTabOption(Text(state, 1) == "On", Int(state, 2), option - 1, Int(state, 4) != 0);
    return 0;
}

// Lua arguments: (emotion). Two emotions stand for a random one: 58 for one from 58 to 63, 81 for one from 81
// to 87.
int ReqEmotion(lua_State* state) {
    int emotion = Int(state, 1);
    if (emotion == 58) emotion += std::rand() % 6;
    if (emotion == 81) emotion += std::rand() % 7;
    if (emotion >= 0) Game(state).ReqEmotion(emotion);
    return PushInt(state, emotion);
}

// Lua arguments: (command, value). Switches the option of a slash command such as "/effect" off if the value
// is 0, otherwise on.
int SetCmdOnOffList(lua_State* state) {
    const std::string command = Text(state, 1);
    if (!command.empty()) Game(state).SetCmdOnOff(command, Int(state, 2));
    return 0;
}

// Lua arguments: (command). Returns 1 if the option of this slash command is on, 0 if it is off, and -1 if
// the command has no option.
int GetCmdOnOffValue(lua_State* state) {
    const std::string command = Text(state, 1);
    return PushInt(state, command.empty() ? -1 : Game(state).GetCmdOnOff(command));
}

// Lua arguments: (skill tree from 0 to 2, skill, name, position in the tree, highest level, whether the
// player can raise it). Adds a skill to this tree.
int AddSkillList(lua_State* state) {
    const int skill = Int(state, 2);
    const int list = skill >= 2000 && skill <= 2532 ? 2 : Int(state, 1);
    const std::string name = Text(state, 3);
    const std::array words = {Int(state, 4), Int(state, 5), Int(state, 6)};
    if (name.empty() || words[0] == -1 || words[1] == -1 || list < 0 || list > 2) return 0;
    Game(state).AddTreeSkill(list, skill, name, words);
    return 0;
}

// Lua arguments: (skill, needed skill, needed level). Adds a requirement to a skill in a tree.
int AddNeedSkillList(lua_State* state) {
    const int skill = Int(state, 1);
    const int neededSkill = Int(state, 2);
    const int neededLevel = Int(state, 3);
    if (skill == -1 || neededSkill == -1 || neededLevel == -1) return 0;
    Game(state).AddNeededSkill(skill, neededSkill, neededLevel);
    return 0;
}

// Lua arguments: (red, green, blue). Returns the colour as a number with red in the lowest byte.
int Rgb(lua_State* state) {
    const auto byte = [state](int index) { return Int(state, index) & 0xff; };
    return PushInt(state, byte(1) | byte(2) << 8 | byte(3) << 16);
}

// Lua arguments: (file name, source folder, target folder). Moves the file, unless the target folder already
// has one of this name.
int ChangeDirectoryOfDatas(lua_State* state) {
    const std::string name = Text(state, 1);
    if (name.empty() || name == ".." || name.find_first_of("\\/:") != std::string::npos) return 0;
    const std::string folder = Text(state, 3);
    const std::string from = Text(state, 2) + '\\' + name;
    const std::string to = folder + '\\' + name;
    if (platform::FileOrFolderExists(to) || !platform::FileOrFolderExists(from)) return 0;
    if (platform::CreateFolder(folder)) platform::MoveFile(from, to);
    return 0;
}

constexpr luaL_Reg kFunctions[] = {
    {"TraceValue", TraceValue},
    {"c_GetMsgString", GetMsgString},
    {"SetSubChatWndList", SetSubChatWndList},
    {"SetSubChatWndOption", SetSubChatWndOption},
    {"c_ReqEmotion", ReqEmotion},
    {"c_SetCmdOnOffList", SetCmdOnOffList},
    {"c_GetCmdOnOffValue", GetCmdOnOffValue},
    {"c_AddSkillList", AddSkillList},
    {"c_AddNeedSkillList", AddNeedSkillList},
    {"RGB", Rgb},
    {"c_ChangeDirectoryOfDatas", ChangeDirectoryOfDatas},
};

}  // namespace

void LuaRegisterFunctions(lua_State* state, LuaGame* game) {
    for (const auto& [name, function] : kFunctions) {
        lua_pushlightuserdata(state, game);
        lua_pushcclosure(state, function, 1);
        lua_setglobal(state, name);
    }
}
