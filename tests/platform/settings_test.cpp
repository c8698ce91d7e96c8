/*
 * Writes settings with platform::Settings, or by hand as a text file, and reads them back through
 * an object that opens the file anew. The tests cover odd characters, damaged lines, handwritten
 * spelling and two objects that save to the same file in turn.
 */
#include "platform/settings.h"

#include <gtest/gtest.h>

#include <fstream>

#include "tests/support/temp_folder.h"

TEST(Settings, KeepEveryKindOfValue) {
    const TempFolder folder;
    const std::string path = folder.Path() + "/below/settings.txt";
    // Used as a name and as a value. It holds bytes beyond ASCII, quotes, a line break, a
    // backslash and brackets, which the file format must not confuse with its own signs.
    const std::string text = "\xb0\xa1 \"100%\"\r\n\\[x]";
    {
        platform::Settings settings;
        settings.Open(path);
        settings.SetNumber("Software\\Game\\Option", "Volume", 4294967295u);
        settings.SetText("Software\\Game\\Option", text, text);
        // This key only begins with the same letters as "Software\\Game". Removing that one below
        // must leave it alone.
        settings.SetNumber("Software\\Gamer", "Other", 1);
        EXPECT_TRUE(settings.Save());
    }
    std::ofstream(path, std::ios::app) << "damaged line\n\"a\" = zz\n";

    platform::Settings settings;
    settings.Open(path);
    EXPECT_EQ(settings.GetNumber("SOFTWARE\\game\\option", "VOLUME"), 4294967295u);
    EXPECT_EQ(settings.GetText("Software\\Game\\Option", text), text);
    EXPECT_FALSE(settings.GetNumber("Software\\Game\\Option", text));

    settings.RemoveKey("Software\\game");
    EXPECT_TRUE(settings.GetNames("Software\\Game\\Option").empty());
    EXPECT_EQ(settings.GetNumber("Software\\Gamer", "Other"), 1u);
}

TEST(Settings, ReadHandwrittenFiles) {
    const TempFolder folder;
    const std::string path = folder.Path() + "/settings.txt";
    std::ofstream(path) << "\xef\xbb\xbf [Game] \r\nWIDTH = 1280\r\n  \"HEIGHT\"=\"960\"\r\n"
                           "LEFT = -5\nID = new comer \nPIN=007\n= 1\nnothing\n\"open = 1\n";
    platform::Settings settings;
    settings.Open(path);
    EXPECT_EQ(settings.GetNumber("Game", "Width"), 1280u);
    EXPECT_EQ(settings.GetNumber("Game", "Height"), 960u);
    // A negative number wraps around to 32 bits, so -5 is read as 4294967291.
    EXPECT_EQ(settings.GetNumber("Game", "Left"), static_cast<std::uint32_t>(-5));
    EXPECT_EQ(settings.GetText("Game", "ID"), "new comer");
    EXPECT_EQ(settings.GetText("Game", "PIN"), "007");
}

TEST(Settings, KeepWhatAnotherClientWroteMeanwhile) {
    const TempFolder folder;
    const std::string path = folder.Path() + "/settings.txt";
    platform::Settings first, second;
    first.Open(path);
    first.SetNumber("Game", "Both", 1);
    first.SetNumber("Gone\\Below", "Value", 1);
    EXPECT_TRUE(first.Save());
    second.Open(path);
    first.SetNumber("Game", "First", 1);
    second.SetNumber("Game", "Second", 2);
    second.SetNumber("Game", "Both", 2);
    first.RemoveKey("Gone");
    // The order matters. `second` still knows "Gone" when it saves, and `first` still knows the
    // old value 1 of "Both". The later save must remove the key but keep the 2, so it may apply
    // only what `first` has changed since its last save.
    EXPECT_TRUE(second.Save() && first.Save());

    second.Open(path);
    EXPECT_EQ(second.GetNames("Game"), (std::vector<std::string>{"Both", "First", "Second"}));
    EXPECT_EQ(second.GetNumber("Game", "Both"), 2u);
    EXPECT_TRUE(second.GetNames("Gone\\Below").empty());
}
