/*
 * Checks the conversion between UTF-8 and the Windows code pages in both directions. Known pairs
 * of texts must convert exactly, while characters without a counterpart and broken byte sequences
 * must turn into question marks instead of making the conversion fail. Two further tests feed in
 * large numbers of byte pairs and a longer mixed text.
 */
#include "platform/encoding.h"

#include <gtest/gtest.h>

#include <string>

TEST(Encoding, ConvertsEveryCodePage) {
    const struct {
        int codePage;
        const char* bytes;
        const char* utf8;
    } cases[] = {
        {949, "\xb0\xa1", "\xea\xb0\x80"}, {932, "\x82\xa0", "\xe3\x81\x82"},
        {950, "\xa4\xa4", "\xe4\xb8\xad"}, {936, "\xd6\xd0", "\xe4\xb8\xad"},
        {874, "\xa1", "\xe0\xb8\x81"},     {1252, "\xe9", "\xc3\xa9"},
        {1258, "\xf5", "\xc6\xa1"},        {1258, "\xea\xec", "\xe1\xba\xbf"},  // A letter with a tone mark.
    };
    for (const auto& c : cases) {
        EXPECT_EQ(platform::ToUtf8(c.bytes, c.codePage), c.utf8) << c.codePage;
        // In code page 1258, the last case has two bytes, a letter and its tone mark, for one
        // character in UTF-8. So this direction must take the character apart again.
        EXPECT_EQ(platform::FromUtf8(c.utf8, c.codePage), c.bytes) << c.codePage;
    }
}

TEST(Encoding, ReplacesUnconvertibleCharacters) {
    EXPECT_EQ(platform::FromUtf8("a😀z", 949), "a?z");
    EXPECT_EQ(platform::FromUtf8("10\u202f000\u00a0–—", 949), "10 000 --")
        << "special spaces and dashes are replaced by usual ones";
    EXPECT_FALSE(platform::CanEncode("10\u202f000", 949));
    EXPECT_EQ(platform::ToUtf8("a\xb0", 949), "a?");  // Half a character.
    // Here the second byte is present, but the pair has no character. Both bytes together become
    // one question mark.
    EXPECT_EQ(platform::ToUtf8("a\xa2\xe8", 949), "a?");
    EXPECT_EQ(platform::ToUtf8("\xff\xb0\xa1", 949), "?가") << "an invalid byte becomes a question mark";
}

// Texts may come from other players and contain any bytes. After an invalid byte, the converters of different
// systems continue at different positions, so only the length of the result is checked.
TEST(Encoding, AcceptsEveryPairOfBytes) {
    std::string text(2, '\0');
    for (const int codePage :
         {874, 932, 936, 949, 950, 1250, 1251, 1252, 1253, 1254, 1255, 1256, 1257, 1258}) {
        // The first byte runs from 0x80 to 0xFF and the second one through all values, including
        // zero.
        for (int pair = 0x8000; pair < 0x10000; ++pair) {
            text[0] = static_cast<char>(pair >> 8);
            text[1] = static_cast<char>(pair);
            // Two bytes give at most two characters, and each takes at most three bytes in UTF-8.
            const std::size_t length = platform::ToUtf8(text, codePage).size();
            ASSERT_TRUE(length >= 1 && length <= 6) << codePage << ' ' << std::hex << pair;
        }
    }
}

TEST(Encoding, ConvertsLongTexts) {
    std::string utf8, korean;
    for (int i = 0; i < 100; ++i) {
        utf8 += i % 7 == 0 ? "a가😀" : "가나";
        korean += i % 7 == 0 ? "a\xb0\xa1?" : "\xb0\xa1\xb3\xaa";
    }
    EXPECT_EQ(platform::FromUtf8(utf8, 949), korean);
    // i % 7 is 0 for 15 of the 100 values (0, 7, ... 98). Each time, a question mark of one byte
    // stands for an emoji of four, so three bytes are lost.
    EXPECT_EQ(platform::ToUtf8(korean, 949).size(), utf8.size() - 15 * 3)
        << "each question mark replaces four bytes";
}
