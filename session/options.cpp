/*
 * Loads and saves the player's options through one table that pairs each Lua key with the place
 * where its value lives. Read visits the table with OptionReader, which asks the Lua state for the
 * value and falls back to a default. Save visits the same table with OptionWriter and appends the
 * values as Lua text to a file that a Lua function has begun. Both need the Lua state in
 * g_session, and they also reach into the sound manager and the camera's global variables.
 */
#include "session/options.h"

#include <algorithm>
#include <cmath>
#include <variant>

#include "core/file_backup.h"
#include "core/lua_state.h"
#include "platform/files.h"
#include "render/device.h"
#include "render/sound_mgr.h"
#include "session/camera_settings.h"
#include "session/session.h"

namespace {

constexpr const char* kOptionFile = "data\\OptionInfo.lua";
// Where a saved option is stored: in `PlayerOptions`, in a global variable, in the sound manager
// (`EffectVolume`), or in a variable of the camera (`CameraSetting`).
struct EffectVolume {};
// `first` is used if the file has no value. Whatever is read is kept between `least` and `most`.
struct CameraSetting {
    float* number;
    float first, least, most;
};
using OptionLocation = std::variant<bool PlayerOptions::*, int PlayerOptions::*, std::string PlayerOptions::*,
                                    bool*, EffectVolume, CameraSetting>;

// The options in the file. If one is missing there, the default value of its field is used.
// clang-format off
constexpr struct {
    const char* key;
    // std::visit has to handle each alternative of the variant, so a new kind of location needs an
    // overload in both OptionReader and OptionWriter.
    OptionLocation location;
} kSavedOptions[] = {
    {"Trilinear",                 &g_mipmapOption},
    {"Bgm_Volume",                &PlayerOptions::musicVolume},
    {"Effect_Volume",             EffectVolume{}},
    {"AutoOpen1to1Window",        &PlayerOptions::opensWhispers},
    {"AutoOpen1to1Window_Friend", &PlayerOptions::opensFriendWhispers},
    {"PlaySound_Open1to1Window",  &PlayerOptions::soundsWhispers},
    {"Outdoor_ViewLatitude",      CameraSetting{&g_outdoorViewLatitude, kDefaultViewLatitude, -65, -25}},
    {"Outdoor_ViewDistance",      CameraSetting{&g_outdoorViewDistance, kDefaultViewDistance, kMinViewDistance, kMaxOutdoorViewDistance}},
    {"Indoor_ViewLatitude",       CameraSetting{&g_indoorViewLatitude, kDefaultViewLatitude, -55, -35}},
    {"Indoor_ViewDistance",       CameraSetting{&g_indoorViewDistance, kDefaultViewDistance, kMinViewDistance, kMaxIndoorViewDistance}},
    {"SkinName",                  &PlayerOptions::skinName},
    {"ChannelCopID",              &PlayerOptions::channelCopId},
    {"Window_XPos",               &PlayerOptions::windowX},
    {"Window_YPos",               &PlayerOptions::windowY},
    {"Simplicity_SkillList",      &PlayerOptions::isSkillListSimple},
    {"Show_SkillDescript",        &PlayerOptions::describesSkills},
    {"ChangeChatMode",            &PlayerOptions::canHideChatInput},
    {"LockMouse",                 &PlayerOptions::isMessengerLocked},
};
// clang-format on

std::string QuoteForLua(const std::string& text) {
    std::string quoted = "\"";
    for (const char c : text) {
        // A quoted Lua string can't contain a raw line break, so these characters are dropped.
        // Quotes and backslashes are kept behind a backslash: a"b is written as "a\"b".
        if (c == '\n' || c == '\r' || c == '\0') continue;
        if (c == '"' || c == '\\') quoted += '\\';
        quoted += c;
    }
    return quoted + '"';
}

// The Lua function returns -1 if the option file doesn't contain a value.
int GetOptionValue(const char* key, int defaultValue) {
    int value = -1;
    g_session.m_lua->CallLuaFunc("l_GetOptionValue", "s>d", key, &value);
    // A saved -1 can't be told from a missing value. For windowX and windowY this makes no
    // difference, because their default is -1 as well.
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
    // NaN has to be caught here, because it compares false with both limits and would pass through
    // std::clamp unchanged.
    return value == -1 || std::isnan(value) ? defaultValue : static_cast<float>(value);
}

struct OptionReader {
    PlayerOptions& options;
    const char* key;

    void operator()(bool PlayerOptions::* field) const {
        // A fresh PlayerOptions supplies the default from its member initializers. A missing key
        // therefore resets the field instead of keeping its current value.
        options.*field = GetOptionValue(key, PlayerOptions().*field) != 0;
    }
    void operator()(int PlayerOptions::* field) const {
        options.*field = GetOptionValue(key, PlayerOptions().*field);
    }
    void operator()(std::string PlayerOptions::* field) const {
        options.*field = GetOptionString(key, PlayerOptions().*field);
    }
    // These variables have no field in PlayerOptions to take a default from, so a missing key
    // switches them off.
    void operator()(bool* value) const { *value = GetOptionValue(key, 0) != 0; }
    void operator()(EffectVolume) const {
        // One saved number sets both volumes, which is why OptionWriter only has to ask for the
        // effect volume.
        const int volume = GetOptionValue(key, 100);
        g_soundMgr.SetEffectVolume(volume);
        g_soundMgr.Set3dVolume(volume);
    }
    // With the limits -65 and -25, for example, a saved latitude of -80 becomes -65.
    void operator()(const CameraSetting& view) const {
        *view.number = std::clamp(GetOptionFloat(key, view.first), view.least, view.most);
    }
};

// Returns the value of an option as it is written in the file.
struct OptionWriter {
    const PlayerOptions& options;

    // Writes 1 or 0, since std::to_string takes a bool as an int. OptionReader turns the number
    // back by comparing it with 0.
    std::string operator()(bool PlayerOptions::* field) const { return std::to_string(options.*field); }
    std::string operator()(int PlayerOptions::* field) const { return std::to_string(options.*field); }
    std::string operator()(std::string PlayerOptions::* field) const { return QuoteForLua(options.*field); }
    std::string operator()(const bool* value) const { return std::to_string(*value); }
    std::string operator()(EffectVolume) const { return std::to_string(g_soundMgr.GetEffectVolume()); }
    std::string operator()(const CameraSetting& view) const { return std::to_string(*view.number); }
};

}  // namespace

void PlayerOptions::Read() {
    g_session.m_lua->CallLuaFunc("SetCmdOnOffList", "");
    for (const auto& option : kSavedOptions) std::visit(OptionReader{*this, option.key}, option.location);
    // The file can hold any number, so the volume is brought into range before the sound manager
    // gets it.
    musicVolume = std::clamp(musicVolume, 0, kMaxVolume);
    g_soundMgr.SetBgmVolume(musicVolume);
    // `snapsToMonsters` isn't in the table. It is derived after the options are read, as for a
    // player who isn't aiming a skill.
    UpdateMonsterSnap(false);
}

// The Lua function replaces the file by a new one with the options that the player sets by typed commands.
// The other options are appended here.
void PlayerOptions::Save() {
    // The backup has to exist before the Lua function replaces the file. It is discarded only when
    // the complete file has been written, not on any of the early returns.
    FileBackup old(kOptionFile);
    if (!g_session.m_lua->CallLuaFunc("SaveToFileCmdOnOffValue", "")) return;
    const auto begun = platform::ReadWholeFile(kOptionFile);
    // Going on without the begun text would write a file that lacks the options set by typed
    // commands.
    if (!begun || begun->empty()) return;
    std::string file(begun->begin(), begun->end());
    for (const auto& [key, location] : kSavedOptions) {
        // Gives lines such as OptionInfoList["Bgm_Volume"] = 100.
        file += std::string("OptionInfoList[\"") + key + "\"] = " + std::visit(OptionWriter{*this}, location);
        file += "\r\n";
    }
    if (platform::WriteWholeFile(kOptionFile, file)) old.Discard();
}

void PlayerOptions::UpdateMonsterSnap(bool aimsSkill) {
    snapsToMonsters = aimsSkill ? snapsWithSkill : snapsWithoutSkill;
}
