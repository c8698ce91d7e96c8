// Runs the Lua data files at start.
#include <array>

#include "core/lua_state.h"
#include "session/chat/chat_state.h"
#include "session/hot_keys.h"
#include "session/lua_callbacks.h"
#include "session/party/party_booking_info.h"
#include "session/session.h"

namespace {

// clang-format off
constexpr const char* kBaseFiles[] = {
    "Lua Files\\MsgString_KR",
    "Lua Files\\Common",
    "Lua Files\\wndInfo",
};
constexpr const char* kNameFiles[] = {
    "Lua Files\\Emotion\\EmotionList_F",
    "Lua Files\\Emotion\\EmotionList",
    "Lua Files\\DataInfo\\NPCIdentity",
    "Lua Files\\DataInfo\\jobName_F",
    "Lua Files\\DataInfo\\jobName",
    "Lua Files\\DataInfo\\PetInfo",
    "Lua Files\\DataInfo\\AccessoryId",
    "Lua Files\\DataInfo\\accName_F",
    "Lua Files\\DataInfo\\accName",
    "xofyldas",
};
constexpr const char* kSkillFiles[] = {
    "Lua Files\\SkillInfoz\\jobinheritlist",
    "Lua Files\\SkillInfoz\\SkillID",
    "Lua Files\\SkillInfoz\\SkillInfoList",
    "Lua Files\\SkillInfoz\\SkillDescript",
    "Lua Files\\SkillInfoz\\skilltreeview",
    "Lua Files\\SkillInfoz\\SkillInfo_F",
    "Lua Files\\StateIcon\\EFSTIDs",
    "Lua Files\\StateIcon\\StateIconInfo",
    "Lua Files\\StateIcon\\StateIconInfo_F",
    "Lua Files\\StateIcon\\StateIconImgInfo",
    "lua files\\seekparty\\party_booking_config",
    "lua files\\seekparty\\party_booking_function",
};
constexpr const char* kOptionFiles[] = {
    "Lua Files\\OptionInfo\\OptionInfo",
    "Lua Files\\OptionInfo\\OptionInfo_F",
};
constexpr const char* kSpriteFiles[] = {
    "Lua Files\\DataInfo\\SpriteRobeId",
    "Lua Files\\DataInfo\\SpriteRobeName_F",
    "Lua Files\\DataInfo\\SpriteRobeName",
    "Lua Files\\SprEditInfo\\2DLayerDir_F",
    "Lua Files\\SprEditInfo\\BigLayerDir_male",
    "Lua Files\\SprEditInfo\\BigLayerDir_female",
    "Lua Files\\SprEditInfo\\SmallLayerDir_male",
    "Lua Files\\SprEditInfo\\SmallLayerDir_female",
    "Lua Files\\Admin\\PCIdentity",
    "Lua Files\\RidingSprEditInfo\\RidingSprEditInfo_F",
    "Lua Files\\RidingSprEditInfo\\RidingSprEditInfo",
    "Lua Files\\DataInfo\\NpcLocationRadius",
    "Lua Files\\DataInfo\\NpcLocationRadius_F",
    "Lua Files\\Effect\\NewEffect_F",
    "Lua Files\\Effect\\NewEffectFrame_F",
};
// clang-format on

// If a file fails, reports it and goes on with the next one.
template <typename Files>
void Run(CLuaState& lua, const Files& files) {
    for (const char* file : files) lua.RunFile(file);
}

// Runs some data files, and then the player's settings file for them. The settings file may only set globals
// that these data files have defined. A fixed list of allowed globals isn't possible, because functions in
// the data files write the settings file.
template <typename Files>
void RunWithSettings(CLuaState& lua, const Files& files, const char* settings, const char* function = "") {
    const CLuaState::Names foreign = lua.GetGlobalNames();
    Run(lua, files);
    lua.RunSettings(settings, foreign, function);
}

}  // namespace

void CSession::LoadLuaDataFiles() {
    m_chat.tabsOn.clear();
    m_chat.tabsOff.clear();
    m_lua->Open(m_luaCallbacks.get());
    Run(*m_lua, kBaseFiles);
    RunWithSettings(*m_lua, std::array{"Lua Files\\HotKey"}, "UserKeys_s", "ChangeUserHotKey");
    ResetHotKeys();
    Run(*m_lua, kNameFiles);

    // The player's own tabs of the chat window, or the default ones if there are none.
    if (!m_lua->RunSettings("ChatWndInfo_U", m_lua->GetGlobalNames()) ||
        !m_lua->IsGlobalTable("ChatSubWnd_1")) {
        m_lua->RunFile("Lua Files\\ChatWndInfo\\ChatWndInfo");
    }
    m_lua->RunFile("Lua Files\\ChatWndInfo\\ChatWndInfo_F");
    m_chat.canMoveTabs = m_lua->GetGlobalNumber("CanDragWnd") == 1;

    Run(*m_lua, kSkillFiles);
    m_partyBooking.LoadMapList();
    RunWithSettings(*m_lua, kOptionFiles, "OptionInfo");
    Run(*m_lua, kSpriteFiles);
}
