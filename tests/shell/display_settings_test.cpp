#include "shell/display_settings.h"

#include <gtest/gtest.h>

#include "platform/settings.h"
#include "shell/client_info.h"

TEST(DisplaySettings, AreThePlayersElseWrittenDown) {
    platform::Settings& settings = platform::UserSettings();
    const std::string& key = g_clientInfo.registryKey;
    settings.RemoveKey(key);
    settings.SetNumber(key, "WIDTH", 1280);
    settings.SetNumber(key, "HEIGHT", 1);
    settings.SetNumber(key, "SOUNDMODE", kSoundOff);
    const DisplaySettings display = ReadDisplaySettings();
    EXPECT_EQ(display.width, 1280);
    EXPECT_EQ(display.height, 480) << "nothing fits into less";
    EXPECT_FALSE(display.isFullScreen);
    EXPECT_EQ(g_soundMode, kSoundOff);
    EXPECT_EQ(settings.Number(key, "ISFULLSCREENMODE"), 0u);
    EXPECT_EQ(settings.Number(key, "WIDTH"), 1280u);
    settings.RemoveKey(key);
}
