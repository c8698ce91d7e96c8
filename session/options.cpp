#include "session/options.h"

#include <algorithm>
#include <cmath>

#include "core/lua_state.h"
#include "core/old_file.h"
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

// -1 stands for a value that the option file doesn't have.
int GetOptionValue(const char* key, int defaultValue) {
    int value = -1;
    g_session.m_lua->CallLuaFunc("l_GetOptionValue", "s>d", key, &value);
    return value == -1 ? defaultValue : value;
}

std::string GetOptionString(const char* key, const std::string& defaultValue) {
    std::string value = "-1";
    g_session.m_lua->CallLuaFunc("l_GetOptionValue", "s>s", key, &value);
    return value == "-1" ? defaultValue : value;
}

float GetOptionFloat(const char* key, float defaultValue) {
    double value = -1;
    g_session.m_lua->CallLuaFunc("l_GetOptionValue", "s>l", key, &value);
    return value == -1 || std::isnan(value) ? defaultValue : static_cast<float>(value);
}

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

void PlayerOptions::Read() {
    g_session.m_lua->CallLuaFunc("SetCmdOnOffList", "");
    g_mipmapOption = GetOptionValue("Trilinear", 0) != 0;
    constexpr int kLoudest = 127;
    musicVolume = std::clamp(GetOptionValue("Bgm_Volume", 100), 0, kLoudest);
    const int effectVolume = GetOptionValue("Effect_Volume", 100);
    g_soundMgr.SetBgmVolume(musicVolume);
    g_soundMgr.SetEffectVolume(effectVolume);
    g_soundMgr.Set3dVolume(effectVolume);

    opensWhispers = GetOptionValue("AutoOpen1to1Window", 1) != 0;
    opensFriendWhispers = GetOptionValue("AutoOpen1to1Window_Friend", 1) != 0;
    soundsWhispers = GetOptionValue("PlaySound_Open1to1Window", 1) != 0;
    isSkillListSimple = GetOptionValue("Simplicity_SkillList", 0) != 0;
    describesSkills = GetOptionValue("Show_SkillDescript", 0) != 0;
    canHideChatInput = GetOptionValue("ChangeChatMode", 1) != 0;
    isMessengerLocked = GetOptionValue("LockMouse", 0) != 0;
    channelCopId = GetOptionValue("ChannelCopID", 0);
    windowX = GetOptionValue("Window_XPos", kNoWindowPlace);
    windowY = GetOptionValue("Window_YPos", kNoWindowPlace);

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

    skinName = GetOptionString("SkinName", kBasicSkin);
    SetSnap(false);
}

// The data files begin the file anew with the options of typed commands; the others follow.
void PlayerOptions::Save() {
    OldFile old(kOptionFile);
    if (!g_session.m_lua->CallLuaFunc("SaveToFileCmdOnOffValue", "")) return;
    const auto begun = platform::ReadWholeFile(kOptionFile);
    if (!begun || begun->empty()) return;
    std::string file(begun->begin(), begun->end());
    WriteOptionInt(file, "Trilinear", g_mipmapOption);
    WriteOptionInt(file, "Bgm_Volume", musicVolume);
    WriteOptionInt(file, "Effect_Volume", g_soundMgr.GetEffectVolume());
    WriteOptionInt(file, "AutoOpen1to1Window", opensWhispers);
    WriteOptionInt(file, "AutoOpen1to1Window_Friend", opensFriendWhispers);
    WriteOptionInt(file, "PlaySound_Open1to1Window", soundsWhispers);
    WriteOptionFloat(file, "Outdoor_ViewLatitude", g_outdoorViewLatitude);
    WriteOptionFloat(file, "Outdoor_ViewDistance", g_outdoorViewDistance);
    WriteOptionFloat(file, "Indoor_ViewLatitude", g_indoorViewLatitude);
    WriteOptionFloat(file, "Indoor_ViewDistance", g_indoorViewDistance);
    WriteOptionString(file, "SkinName", skinName);
    WriteOptionInt(file, "ChannelCopID", channelCopId);
    WriteOptionInt(file, "Window_XPos", windowX);
    WriteOptionInt(file, "Window_YPos", windowY);
    WriteOptionInt(file, "Simplicity_SkillList", isSkillListSimple);
    WriteOptionInt(file, "Show_SkillDescript", describesSkills);
    WriteOptionInt(file, "ChangeChatMode", canHideChatInput);
    WriteOptionInt(file, "LockMouse", isMessengerLocked);
    if (platform::WriteWholeFile(kOptionFile, file)) old.Drop();
}

void PlayerOptions::SetSnap(bool aimsSkill) {
    snapsToMonsters = aimsSkill ? snapsWithSkill : snapsWithoutSkill;
}
