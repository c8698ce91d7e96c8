#include "core/mbcs.h"

#include <gtest/gtest.h>

TEST(Mbcs, StepsByWholeCharacters) {
    const std::string text = "a가나b";  // 1 + 2 + 2 + 1 bytes.
    std::string places;
    for (std::size_t i = 0; i < text.size(); i = NextChar(text, i, 949)) places += std::to_string(i);
    EXPECT_EQ(places, "0135");
    places.clear();
    for (std::size_t i = text.size(); i > 0; i = PrevChar(text, i, 949)) places += std::to_string(i);
    EXPECT_EQ(places, "6531");
    EXPECT_EQ(NextChar(text, 1, 1252), 2u);
    // An incomplete character at the end of a text counts as a whole one.
    EXPECT_EQ(NextChar("\xb0", 0, 949), 1u);
    EXPECT_EQ(PrevChar("", 5, 949), 0u);
}

TEST(Mbcs, FindsNoHalfCharacters) {
    EXPECT_TRUE(Contains("x\x83\x41y", "\x41y", 1252));
    EXPECT_FALSE(Contains("x\x83\x41y", "\x41y", 932));
    EXPECT_TRUE(Contains("x\x83\x41y", "\x83\x41", 932) && Contains("", "", 932));
}

TEST(Mbcs, LowersOnlyLetters) {
    std::string text = "ABz\x83\x41Q";  // In code page 932, "\x83\x41" is one character.
    ToLowerMbcs(text, 932);
    EXPECT_EQ(text, "abz\x83\x41q");
}
