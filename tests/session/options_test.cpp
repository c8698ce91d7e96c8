/*
 * Checks how options travel between the Lua table OptionInfoList, the session, and the saved file.
 * Reading takes values from Lua and replaces missing or extreme ones; saving lets a Lua function
 * begin the file and then adds the client's own values. Some options live in globals for sound,
 * camera and rendering rather than in the session, so the fixture resets them after each test.
 */
#include "session/options.h"

#include <sstream>

#include "render/device.h"
#include "render/sound_mgr.h"
#include "session/camera_settings.h"
#include "tests/support/session_test.h"

namespace {

// A small replacement for the client's Lua files. The answer -1 stands for a missing option, for
// which the client then uses its default. The save function only begins the file, so a test can
// see that the client adds to it instead of replacing it.
constexpr const char* kDataSide =
    "OptionInfoList = {}\n"
    "function l_GetOptionValue(key) return OptionInfoList[key] or -1 end\n"
    "function SetCmdOnOffList() end\n"
    "function SaveToFileCmdOnOffValue()\n"
    "  local file = io.open('data\\\\OptionInfo.lua', 'wb') file:write('-- begun\\r\\n') file:close()\n"
    "end\n";

class Options : public SessionTest {
protected:
    // The body of this destructor runs before that of SessionTest, so the Lua state can still be
    // used. Reading an empty option list brings the globals back to their defaults.
    ~Options() override {
        RunLua(kDataSide);
        g_session.m_options.Read();
    }
    void LoadOptions(const std::string& lines) {
        // The extra lines must come after kDataSide, which creates the table they fill.
        RunLua(kDataSide + lines);
        g_session.m_options.Read();
    }
    static std::string ReadSavedFile() {
        const auto bytes = platform::ReadWholeFile("data\\OptionInfo.lua");
        // The word "none" tells a missing file from an empty one.
        return bytes ? std::string(bytes->begin(), bytes->end()) : "none";
    }
};

}  // namespace

TEST_F(Options, StartFromDefaults) {
    LoadOptions("");
    EXPECT_EQ(g_session.m_options.musicVolume, 100);
    EXPECT_EQ(g_soundMgr.GetEffectVolume(), 100);
    EXPECT_TRUE(g_session.m_options.opensWhispers && g_session.m_options.soundsWhispers);
    EXPECT_FALSE(g_session.m_options.describesSkills || g_session.m_options.isMessengerLocked);
    EXPECT_EQ(g_session.m_options.skinName, "<Basic Skin>");
    EXPECT_FLOAT_EQ(g_outdoorViewLatitude, -45);
    EXPECT_FLOAT_EQ(g_indoorViewDistance, 300);
}

TEST_F(Options, KeepTheCameraInItsLimits) {
    const struct {
        const char* key;
        // A reference to the global, so that it shows the new value after each call of
        // LoadOptions.
        const float& value;
        float low, high;
    } kLimits[] = {
        {"Outdoor_ViewLatitude", g_outdoorViewLatitude, -65, -25},
        {"Indoor_ViewLatitude", g_indoorViewLatitude, -55, -35},
        {"Outdoor_ViewDistance", g_outdoorViewDistance, 230, 400},
        {"Indoor_ViewDistance", g_indoorViewDistance, 230, 300},
    };
    for (const auto& limit : kLimits) {
        // The value -900 is below each lower limit, and 900 is above each upper one. For example,
        // the outdoor latitude becomes -65 and then -25.
        LoadOptions(std::string("OptionInfoList.") + limit.key + " = -900");
        EXPECT_FLOAT_EQ(limit.value, limit.low) << limit.key;
        LoadOptions(std::string("OptionInfoList.") + limit.key + " = 900");
        EXPECT_FLOAT_EQ(limit.value, limit.high) << limit.key;
        // In Lua, 0/0 is not a number. Comparisons with it are false, so a plain check against
        // both limits would let it through. The test accepts whatever value replaces it within the
        // limits.
        LoadOptions(std::string("OptionInfoList.") + limit.key + " = 0/0");
        EXPECT_TRUE(limit.value >= limit.low && limit.value <= limit.high) << limit.key;
    }
}

TEST_F(Options, AreSavedAndLoaded) {
    LoadOptions("OptionInfoList.ChangeChatMode = 0");
    // The quotes and the backslash must be escaped, or the saved file wouldn't be valid Lua. The
    // line break is dropped, so the name comes back as one line.
    g_session.m_options.skinName = "a \"red\"\\blue\n] skin";
    g_session.m_options.windowX = -8;
    g_session.m_options.musicVolume = 55;
    g_session.m_options.isSkillListSimple = true;
    g_outdoorViewDistance = 321.5f;
    g_mipmapOption = true;
    g_session.m_options.Save();
    std::istringstream kept(
        "-- begun\r\n"
        "OptionInfoList[\"Trilinear\"] = 1\r\n"
        "OptionInfoList[\"Bgm_Volume\"] = 55\r\n"
        "OptionInfoList[\"Effect_Volume\"] = 100\r\n"
        "OptionInfoList[\"AutoOpen1to1Window\"] = 1\r\n"
        "OptionInfoList[\"AutoOpen1to1Window_Friend\"] = 1\r\n"
        "OptionInfoList[\"PlaySound_Open1to1Window\"] = 1\r\n"
        "OptionInfoList[\"Outdoor_ViewLatitude\"] = -45.000000\r\n"
        "OptionInfoList[\"Outdoor_ViewDistance\"] = 321.500000\r\n"
        "OptionInfoList[\"Indoor_ViewLatitude\"] = -45.000000\r\n"
        "OptionInfoList[\"Indoor_ViewDistance\"] = 300.000000\r\n"
        "OptionInfoList[\"SkinName\"] = \"a \\\"red\\\"\\\\blue] skin\"\r\n"
        "OptionInfoList[\"ChannelCopID\"] = 0\r\n"
        "OptionInfoList[\"Window_XPos\"] = -8\r\n"
        "OptionInfoList[\"Window_YPos\"] = -1\r\n"
        "OptionInfoList[\"Simplicity_SkillList\"] = 1\r\n"
        "OptionInfoList[\"Show_SkillDescript\"] = 0\r\n"
        "OptionInfoList[\"ChangeChatMode\"] = 0\r\n"
        "OptionInfoList[\"LockMouse\"] = 0\r\n");
    // The lines are searched one by one, so their order in the file doesn't matter. `getline`
    // removes only the \n and leaves the \r, which is why a single \n is added again.
    for (std::string line; std::getline(kept, line);)
        EXPECT_NE(ReadSavedFile().find(line + '\n'), std::string::npos) << line << ReadSavedFile();

    // kDataSide empties the option list first, so the values that are read come from the saved
    // file.
    LoadOptions(ReadSavedFile());
    EXPECT_EQ(g_session.m_options.skinName, "a \"red\"\\blue] skin");
    EXPECT_EQ(g_session.m_options.windowX, -8);
    EXPECT_EQ(g_session.m_options.musicVolume, 55);
    EXPECT_TRUE(g_mipmapOption && g_session.m_options.isSkillListSimple &&
                !g_session.m_options.canHideChatInput);
    EXPECT_FLOAT_EQ(g_outdoorViewDistance, 321.5f);
}

TEST_F(Options, OldFileStaysIfSavingFails) {
    RunLua("function SaveToFileCmdOnOffValue() end");
    // The Lua function wrote nothing, so there is no beginning to add to. No file may appear that
    // holds the client's values alone.
    g_session.m_options.Save();
    EXPECT_EQ(ReadSavedFile(), "none");

    // Saving fails if the disk is full, or if the data file with the function for saving couldn't be read. In
    // both cases, the old file must stay.
    platform::WriteWholeFile("data\\OptionInfo.lua", "-- old");
    // The first script leaves an empty file, as a full disk would. The second removes the
    // function, so the call itself fails.
    for (const char* side :
         {"function SaveToFileCmdOnOffValue() io.open('data/OptionInfo.lua', 'wb'):close() end",
          "SaveToFileCmdOnOffValue = nil"}) {
        RunLua(side);
        g_session.m_options.Save();
        EXPECT_EQ(ReadSavedFile(), "-- old") << side;
    }
    // The copy made during saving must be gone too, because the next start would take it for the
    // better file.
    EXPECT_FALSE(platform::FileOrFolderExists("data\\OptionInfo.lua.old"));
}
