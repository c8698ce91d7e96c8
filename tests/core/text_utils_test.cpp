/*
 * Tests the helpers for text: splitting a line into tokens, writing and reading numbers, lowering
 * letters in the current code page, and calculating with dates. The temporary folder serves here
 * only to collect reported errors.
 */
#include "core/text_utils.h"

#include <gtest/gtest.h>

#include <sstream>

#include "core/date_time.h"
#include "core/service.h"
#include "core/tokenizer.h"
#include "tests/support/client_folder.h"

TEST(Tokenizer, SplitsLines) {
    // Quotes protect blanks and "//", and an open quote reaches to the end of the line. Elsewhere
    // "//" ends the line, even inside a word. Text directly in front of a quote is lost: x"y z"
    // gives only y z.
    const struct {
        const char* line;
        std::vector<std::string> tokens;
    } cases[] = {
        {"a \"b c\" d // e", {"a", "b c", "d"}},
        {"a//b", {}},
        {"a //b", {"a"}},
        {"x\"y z\"", {"y z"}},
        {"\"//\" \"open", {"//", "open"}},
        {" \t a\r", {"a"}},
        {"", {}},
        {"   ", {}},
        {"\"\"", {""}},
    };
    CTokenizer line;
    for (const auto& c : cases) {
        line.Tokenize(c.line);
        std::vector<std::string> tokens;
        for (int i = 0; i < line.Size(); ++i) tokens.push_back(line[i]);
        EXPECT_EQ(tokens, c.tokens) << c.line;
    }
}

TEST(Tokenizer, ReadsLinesOfAnyLength) {
    const TempClientFolder folder;
    std::istringstream in(std::string(5000, 'a') + " b\nc");
    CTokenizer line;
    ASSERT_TRUE(line.ReadLine(in));
    EXPECT_EQ(line[0].size(), 5000u);
    EXPECT_EQ(line[1], "b");
    ASSERT_TRUE(line.ReadLine(in));
    // A token that doesn't exist reads as empty, but is reported together with the line.
    EXPECT_EQ(line[1], "");
    EXPECT_EQ(folder.Errors(), (std::vector<std::string>{"Error in CTokenizer :: operator []", "c"}));
    EXPECT_FALSE(line.ReadLine(in));
}

TEST(TextUtils, WritesAndReadsNumbers) {
    for (const auto& [value, text] : {std::pair{1234567, "1,234,567"},
                                      {999, "999"},
                                      {1000, "1,000"},
                                      {-999, "-999"},
                                      {-123456, "-123,456"},
                                      {0, "0"}}) {
        EXPECT_EQ(FormatThousands(value), text);
    }
    // The Z adds nothing, so only the 1 counts. All 32 bits set give -1 as an int.
    for (const auto& [text, value] : {std::pair{"0x1F", 31}, {"0xZ1", 1}, {"0xffffffff", -1}, {"0", 0}}) {
        EXPECT_EQ(ParseHex(text), value) << text;
    }
    EXPECT_EQ(FormatString("%05d%s", 7, std::string(5000, 'x').c_str()), "00007" + std::string(5000, 'x'));
}

TEST(TextUtils, LowersOnlyLetters) {
    // In code page 949, 0xb0 begins a character of two bytes, and the A after it is the second
    // byte, so it must stay. The 0xc0 at the end has no second byte. The literal is split because
    // "\xb0A" would be read as one longer hex number.
    std::string text =
        "A\xb0"
        "AB\xc0";
    StringToLower(text);
    EXPECT_EQ(text,
              "a\xb0"
              "Ab\xc0");
    text = "\xe9GM";  // In code page 1252, every character has one byte.
    g_codePage = 1252;
    StringToLower(text);
    EXPECT_EQ(text, "\xe9gm");
    // The code page is global, so the other tests need the old value back.
    g_codePage = 949;
}

TEST(DateTime, CarriesOver) {
    CDateTime time;
    time.Set(2011, 12, 31, 23, 30, 15);
    // One day, no hours and 45 minutes: 23:30 on December 31 becomes 0:15 on January 2, so minute,
    // hour, day, month and year all carry over.
    time.Add(1, 0, 45);
    int year = 0, month = 0, day = 0, hour = 0;
    time.GetDate(year, month, day, hour);
    EXPECT_TRUE(year == 2012 && month == 1 && day == 2 && hour == 0 && time.GetMinute() == 15);
    EXPECT_TRUE(time.IsPast());
    time.SetTime(-5);
    // West of Greenwich, the start of 1970 is still 1969 in local time.
    EXPECT_GE(time.GetLocalParts().year, 1969);
    EXPECT_FALSE(time.IsBefore(0));
    time.SetNow();
    time.Add(0, 1, 0);
    EXPECT_FALSE(time.IsPast());
}
