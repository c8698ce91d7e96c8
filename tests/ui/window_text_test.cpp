// Cutting texts into lines.
#include <gtest/gtest.h>

#include "render/fonts.h"
#include "tests/support/ui_screen.h"
#include "ui/text_split.h"

using Lines = std::vector<std::string>;

TEST(TextSplit, KeepsWordsCharactersAndCodesWhole) {
    struct Case {
        const char* text;
        int limit;
        Lines expected;
    };
    const Case cases[] = {
        {"", 10, {}},
        {"one two three", 8, {"one two ", "three"}},
        {"one two three", 9, {"one two ", "three"}},
        {"unbreakable", 6, {"unbrea", "kable"}},
        {"가나다라", 5, {"가나", "다라"}},
        {"a가나다", 6, {"a가나", "다"}},
    };
    for (const Case& c : cases) EXPECT_EQ(SplitTextByWidth(c.text, c.limit), c.expected) << c.text;
    g_useCharsetCode = true;
    EXPECT_EQ(SplitTextByWidth("|81abc def", 7), (Lines{"|81abc ", "|81def"}));
    g_useCharsetCode = false;
}

TEST(TextSplit, FitsPixels) {
    UIScreen screen;
    const int width = GetTextExtentDirect("one two", 0, 12).width;
    EXPECT_EQ(SplitColoredTextByWidth("one ^ff0000two three", width + 8),
              (Lines{"one ^ff0000two ", "^ff0000three"}));
    EXPECT_EQ(GetColoredTextWidth("^ff0000one^000000 two"), width);
    EXPECT_EQ(ReadColorCode("^ff8001"), Rgb(0xff, 0x80, 0x01));
    EXPECT_EQ(FindColorCode("^ff00 ^12345g ^123456"), 14u);

    EXPECT_EQ(GetShortenedText("one two", width), "one two");
    const std::string shortened = GetShortenedText("one two", width - 1);
    EXPECT_TRUE(shortened.ends_with("...") && shortened.starts_with("one")) << shortened;
    EXPECT_EQ(GetShortenedText("one", 1), "...");
    EXPECT_EQ(ScaleByScreenHeight(100), 100);
}

// Whoever measures it anew for each letter sits here for half a minute.
TEST(TextSplit, ShortensTheLongestNameAtOnce) {
    UIScreen screen;
    const std::string name(20000, 'm');
    const int width = GetTextExtentDirect("mmmmm...", 0, 12).width;
    EXPECT_EQ(GetShortenedText(name, width), "mmmmm...");
}
