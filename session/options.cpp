// The player's options in the file "data\OptionInfo.lua": a Lua data file that the client writes itself.
#include <algorithm>

#include "core/lua_state.h"
#include "core/text_utils.h"
#include "platform/files.h"
#include "render/device.h"
#include "render/sound_mgr.h"
#include "session/camera_settings.h"
#include "session/session.h"

namespace {

constexpr const char* kOptionFile = "data\\OptionInfo.lua";
constexpr const char* kBasicSkin = "<Basic Skin>";

std::string Quoted(const std::string& text) {
    std::string quoted = "\"";
    for (const char c : text) {
        if (c == '\n' || c == '\r' || c == '\0') continue;
        if (c == '"' || c == '\\') quoted += '\\';
        quoted += c;
    }
    return quoted + '"';
}

// Takes the file out of the way of the data files, which write over it before anybody knows whether all of it
// can be written, and puts it back unless it is dropped.
class OldOptionFile {
public:
    OldOptionFile() {
        Drop();
        platform::MoveFile(kOptionFile, kName);
    }
    ~OldOptionFile() {
        if (!platform::FileOrFolderExists(kName)) return;
        platform::RemoveFile(kOptionFile);
        platform::MoveFile(kName, kOptionFile);
    }
    void Drop() { platform::RemoveFile(kName); }

private:
    static constexpr const char* kName = "data\\OptionInfo.old";
};

void WriteOption(std::string& file, const char* key, const std::string& value) {
    file += std::string("OptionInfoList[\"") + key + "\"] = " + value + "\r\n";
}
void WriteOptionInt(std::string& file, const char* key, int value) {
    WriteOption(file, key, std::to_string(value));
}
void WriteOptionFloat(std::string& file, const char* key, float value) {
    WriteOption(file, key, FormatString("%f", static_cast<double>(value)));
}
void WriteOptionString(std::string& file, const char* key, const std::string& value) {
    WriteOption(file, key, Quoted(value));
}

}  // namespace

void CSession::ReadOptionInfo() {
    m_lua->CallLuaFunc("SetCmdOnOffList", "");
    g_mipmapOption = GetOptionValue("Trilinear", 0) != 0;
    m_musicVolume = GetOptionValue("Bgm_Volume", 100);
    const int effectVolume = GetOptionValue("Effect_Volume", 100);
    g_soundMgr.SetBgmVolume(m_musicVolume);
    g_soundMgr.SetEffectVolume(effectVolume);
    g_soundMgr.Set3dVolume(effectVolume);

    m_isShowWhisperWnd = GetOptionValue("AutoOpen1to1Window", 1) != 0;
    m_isShowWhisperWnd_Friend = GetOptionValue("AutoOpen1to1Window_Friend", 1) != 0;
    m_isPlayWhisperOpenSound = GetOptionValue("PlaySound_Open1to1Window", 1) != 0;
    m_isSimpleSkillWnd = GetOptionValue("Simplicity_SkillList", 0) != 0;
    m_bShowSkillDescript = GetOptionValue("Show_SkillDescript", 0) != 0;
    m_bCanSetChatMode = GetOptionValue("ChangeChatMode", 1) != 0;
    m_bLockMouse = GetOptionValue("LockMouse", 0) != 0;
    m_channelCopId = GetOptionValue("ChannelCopID", 0);
    m_windowX = GetOptionValue("Window_XPos", kNoWindowPlace);
    m_windowY = GetOptionValue("Window_YPos", kNoWindowPlace);

    const auto angle = [&](const char* key, float min, float max) {
        return std::clamp(GetOptionFloat(key, -45), min, max);
    };
    const auto distance = [&](const char* key, float max) {
        return std::clamp(GetOptionFloat(key, 300), kMinViewDistance, max);
    };
    g_outdoorViewLatitude = angle("Outdoor_ViewLatitude", -65, -25);
    g_outdoorViewDistance = distance("Outdoor_ViewDistance", kMaxOutdoorViewDistance);
    g_indoorViewLatitude = angle("Indoor_ViewLatitude", -55, -35);
    g_indoorViewDistance = distance("Indoor_ViewDistance", kMaxIndoorViewDistance);

    m_skinName = GetOptionString("SkinName", kBasicSkin);
    SetSnapFlag(false);
}

// The data files begin the file anew with the options of typed commands; the others follow.
void CSession::SaveOptionInfo() {
    OldOptionFile old;
    if (!m_lua->CallLuaFunc("SaveToFileCmdOnOffValue", "")) return;
    const auto begun = platform::ReadWholeFile(kOptionFile);
    if (!begun || begun->empty()) return;
    std::string file(begun->begin(), begun->end());
    WriteOptionInt(file, "Trilinear", g_mipmapOption);
    WriteOptionInt(file, "Bgm_Volume", m_musicVolume);
    WriteOptionInt(file, "Effect_Volume", g_soundMgr.GetEffectVolume());
    WriteOptionInt(file, "AutoOpen1to1Window", m_isShowWhisperWnd);
    WriteOptionInt(file, "AutoOpen1to1Window_Friend", m_isShowWhisperWnd_Friend);
    WriteOptionInt(file, "PlaySound_Open1to1Window", m_isPlayWhisperOpenSound);
    WriteOptionFloat(file, "Outdoor_ViewLatitude", g_outdoorViewLatitude);
    WriteOptionFloat(file, "Outdoor_ViewDistance", g_outdoorViewDistance);
    WriteOptionFloat(file, "Indoor_ViewLatitude", g_indoorViewLatitude);
    WriteOptionFloat(file, "Indoor_ViewDistance", g_indoorViewDistance);
    WriteOptionString(file, "SkinName", m_skinName);
    WriteOptionInt(file, "ChannelCopID", m_channelCopId);
    WriteOptionInt(file, "Window_XPos", m_windowX);
    WriteOptionInt(file, "Window_YPos", m_windowY);
    WriteOptionInt(file, "Simplicity_SkillList", m_isSimpleSkillWnd);
    WriteOptionInt(file, "Show_SkillDescript", m_bShowSkillDescript);
    WriteOptionInt(file, "ChangeChatMode", m_bCanSetChatMode);
    WriteOptionInt(file, "LockMouse", m_bLockMouse);
    if (platform::WriteWholeFile(kOptionFile, file)) old.Drop();
}

void CSession::SetSnapFlag(bool aimsSkill) {
    m_snapFlag = aimsSkill ? m_monsterSnapOn_Skill : m_monsterSnapOn_NoSkill;
}
