#include "platform/settings.h"

#include <gtest/gtest.h>

#include <fstream>

#include "tests/support/temp_folder.h"

TEST(Settings, KeepEveryKindOfValue) {
    const TempFolder folder;
    const std::string path = folder.Path() + "/below/settings.txt";
    const std::string text = "\xb0\xa1 \"100%\"\r\n\\[x]";
    {
        platform::Settings settings;
        settings.Open(path);
        settings.SetNumber("Software\\Game\\Option", "Volume", 4294967295u);
        settings.SetText("Software\\Game\\Option", text, text);
        settings.SetNumber("Software\\Gamer", "Other", 1);
        EXPECT_TRUE(settings.Save());
    }
    std::ofstream(path, std::ios::app) << "damaged line\n\"a\" = zz\n";

    platform::Settings settings;
    settings.Open(path);
    EXPECT_EQ(settings.Number("SOFTWARE\\game\\option", "VOLUME"), 4294967295u);
    EXPECT_EQ(settings.Text("Software\\Game\\Option", text), text);
    EXPECT_FALSE(settings.Text("Software\\Game\\Option", "Volume"));  // a number

    settings.RemoveKey("Software\\game");
    EXPECT_TRUE(settings.Names("Software\\Game\\Option").empty());
    EXPECT_EQ(settings.Number("Software\\Gamer", "Other"), 1u);
}
