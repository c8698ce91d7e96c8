// Splitting texts into lines, and shortening them.
#include <gtest/gtest.h>

#include "core/service.h"
#include "render/fonts.h"
#include "render/texts/text_encoding.h"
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
}

// Each new line repeats the codes for the character set and the colour. A letter stays together with its
// marks.
TEST(TextSplit, RepeatsCharacterSetAndColourCodes) {
    const std::string thai = "\xa1\xd5\xe8";  // A letter with two marks.
    const struct {
        std::string text;
        int limit;
        Lines expected;
    } cases[] = {
        {"|81abc def", 7, {"|81abc ", "|81def"}},
        {"|81가나다라", 8, {"|81가나", "|81다라"}},
        {"a |81가^ff0000나다", 14, {"a ", "|81가^ff0000나", "|81^ff0000다"}},
        {"|de" + thai + thai, 7, {"|de" + thai, "|de" + thai}},
    };
    g_useCharsetCode = true;
    g_codePage = 1252;
    for (const auto& c : cases) EXPECT_EQ(SplitTextByWidth(c.text, c.limit), c.expected) << c.text;
    EXPECT_EQ(GetColoredRuns("|81가^ff0000나")[1].text, "|81나");
    EXPECT_TRUE(IsBlankText("|81 ^ff0000 ") && !IsBlankText("|81가"));
    EXPECT_EQ(TruncateText("|81가나", 6), "|81가");
    g_codePage = 949;
    g_useCharsetCode = false;
}

TEST(TextSplit, SplitsAndShortensByPixelWidth) {
    UIScreen screen;
    const int width = GetTextExtentDirect("one two", 0, 12).width;
    EXPECT_EQ(SplitColoredTextByWidth("one ^ff0000two three", width + 8),
              (Lines{"one ^ff0000two ", "^ff0000three"}));
    EXPECT_EQ(SplitParagraphsByWidth("^ff0000one\r\n\r\ntwo", width),
              (Lines{"^ff0000one", "", "^ff0000two"}));
    EXPECT_EQ(GetColoredTextWidth("^ff0000one^000000 two"), width);
    EXPECT_EQ(ReadColorCode("^ff8001"), Rgb(0xff, 0x80, 0x01));
    EXPECT_EQ(RemoveColorCodes("^ff00 ^12345g ^123456"), "^ff00 ^12345g ");

    EXPECT_EQ(GetShortenedText("one two", width), "one two");
    const std::string shortened = GetShortenedText("one two", width - 1);
    EXPECT_TRUE(shortened.ends_with("...") && shortened.starts_with("one")) << shortened;
    EXPECT_EQ(GetShortenedText("one", 1), "...");
    EXPECT_EQ(ScaleByScreenHeight(100), 100);
}

// Measuring the whole text again for each removed letter would take half a minute.
TEST(TextSplit, ShortensLongTextsQuickly) {
    UIScreen screen;
    const std::string name(20000, 'm');
    const int width = GetTextExtentDirect("mmmmm...", 0, 12).width;
    EXPECT_EQ(GetShortenedText(name, width), "mmmmm...");
}
