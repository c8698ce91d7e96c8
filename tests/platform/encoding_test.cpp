#include "platform/encoding.h"

#include <gtest/gtest.h>

TEST(Encoding, KeepsTextsOfEveryCodePage) {
    const struct {
        int codePage;
        const char* bytes;
        const char* utf8;
    } cases[] = {
        {949, "\xb0\xa1", "\xea\xb0\x80"}, {932, "\x82\xa0", "\xe3\x81\x82"},
        {950, "\xa4\xa4", "\xe4\xb8\xad"}, {936, "\xd6\xd0", "\xe4\xb8\xad"},
        {874, "\xa1", "\xe0\xb8\x81"},     {1252, "\xe9", "\xc3\xa9"},
        {1258, "\xf5", "\xc6\xa1"},        {1258, "\xea\xec", "\xe1\xba\xbf"},  // a letter and its tone
    };
    for (const auto& c : cases) {
        EXPECT_EQ(platform::ToUtf8(c.bytes, c.codePage), c.utf8) << c.codePage;
        EXPECT_EQ(platform::FromUtf8(c.utf8, c.codePage), c.bytes) << c.codePage;
    }
}

TEST(Encoding, MarksWhatCantBeConverted) {
    EXPECT_EQ(platform::FromUtf8("a\xf0\x9f\x98\x80z", 949), "a?z");
    EXPECT_EQ(platform::ToUtf8("a\xb0", 949), "a?");  // half a character
}
