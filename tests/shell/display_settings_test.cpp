/*
 * Checks that incomplete or too small display settings are completed and limited, and that detail
 * settings reach the rendering globals. The first test stores some numbers, reads them through
 * ReadDisplaySettings and looks at the result and the store. The second goes through
 * SetDetailSettings and then compares the globals with GetDetailSettings. The settings store and
 * the globals are shared by the whole process, so each test clears the stored settings before it
 * begins.
 */
#include "shell/display_settings.h"

#include <gtest/gtest.h>

#include "core/spr_res.h"
#include "platform/settings.h"
#include "render/texture.h"
#include "shell/client_info.h"
#include "tests/support/client_folder.h"

TEST(DisplaySettings, MissingOnesAreSavedWithDefaults) {
    platform::Settings& settings = platform::UserSettings();
    const std::string& key = g_clientInfo.registryKey;
    settings.RemoveKey(key);
    settings.SetNumber(key, "WIDTH", 1280);
    settings.SetNumber(key, "HEIGHT", 1);
    settings.SetNumber(key, "SOUNDMODE", kSoundOff);
    const DisplaySettings display = ReadDisplaySettings();
    EXPECT_EQ(display.width, 1280);
    EXPECT_EQ(display.height, 480) << "the smallest height is 480";
    EXPECT_FALSE(display.isFullScreen);
    EXPECT_EQ(g_soundMode, kSoundOff);
    // The test hasn't set this number itself, so it expects ReadDisplaySettings to have stored the
    // default.
    EXPECT_EQ(settings.GetNumber(key, "ISFULLSCREENMODE"), 0u);
    EXPECT_EQ(settings.GetNumber(key, "WIDTH"), 1280u);
    settings.RemoveKey(key);
}

// The player changes these settings during the game, so they must have an effect at once.
TEST(DisplaySettings, DetailAppliesAtOnceAndAtTheNextStart) {
    const TempClientFolder folder;
    constexpr struct {
        int mode, textureDivisor;
        bool isHalfAsWide, isHalfAsHigh;
    } kCases[] = {{0, 4, true, true}, {1, 2, false, true}, {2, 1, false, false}};
    for (const auto& [mode, divisor, isHalfAsWide, isHalfAsHigh] : kCases) {
        SetDetailSettings({mode, mode, mode == 0});
        for (const bool isNextStart : {false, true}) {
            if (isNextStart) {
                // None of the cases expects 9 or the inverted flags. The checks below therefore
                // pass only if ReadDisplaySettings sets all three globals again from the stored
                // modes.
                g_textureDetailDivisor = 9;
                g_halfSprWidth = !isHalfAsWide;
                g_halfSprHeight = !isHalfAsHigh;
                ReadDisplaySettings();
            }
            EXPECT_EQ(g_textureDetailDivisor, divisor);
            EXPECT_EQ(std::pair(g_halfSprWidth, g_halfSprHeight), std::pair(isHalfAsWide, isHalfAsHigh));
            const DetailSettings kept = GetDetailSettings();
            EXPECT_EQ(std::tuple(kept.spriteMode, kept.textureMode, kept.isTrilinear),
                      std::tuple(mode, mode, mode == 0));
        }
    }
}
