#include <gtest/gtest.h>

#include <vector>

#include "core/service.h"
#include "render/fonts.h"
#include "render/language.h"

namespace {

struct Codes {
    explicit Codes(bool on) { g_useCharsetCode = on; }
    ~Codes() { g_useCharsetCode = false; }
};

std::vector<std::uint32_t> Draw(const std::vector<std::pair<std::string, int>>& runs, bool mixed) {
    std::vector<std::uint32_t> pixels(200 * 20, 0);
    CDCHelper text(platform::Canvas(pixels.data(), 200, 20, 200));
    text.SetFont(1, 15);
    text.SetTextColor(0x0000ff);
    int x = 0;
    for (const auto& [run, charset] : runs) {
        if (mixed) {
            text.TextOutMixed(x, 0, run);
        } else {
            text.TextOutW(x, 0, run, charset);
            x += text.GetTextExtentW(run, charset).width;
        }
    }
    return pixels;
}

}  // namespace

TEST(Fonts, FindCharsetCodes) {
    const Codes codes(true);
    EXPECT_EQ(FindCharsetCode("ab|8"), 4u);
    EXPECT_EQ(FindCharsetCode("|81abc"), 0u);
    EXPECT_EQ(FindCharsetCode("a|zz|Fg|a2"), 7u);
    EXPECT_EQ(FindCharsetCode("\x83|81|81", 932), 4u) << "a Japanese character ends in \"|\"";
    EXPECT_EQ(FindCharsetCode("\x83|81|81", 1252), 1u);
    g_useCharsetCode = false;
    EXPECT_EQ(FindCharsetCode("|81abc"), 6u);
}

TEST(Fonts, DrawEachRunInItsCharacterSet) {
    const Codes codes(true);
    // "\xb0\xa1" is one Korean character or two western ones.
    const auto expected = Draw({{"ab", 0}, {"\xb0\xa1", 129}, {"\xb0\xa1", 0}, {"|", 0}}, false);
    EXPECT_EQ(Draw({{"ab|81\xb0\xa1|00\xb0\xa1|", 0}}, true), expected);
    CDCHelper text;
    text.SetFont(1, 15);
    EXPECT_EQ(text.GetTextExtentMixed("|81\xb0\xa1").width, text.GetTextExtentW("\xb0\xa1", 129).width);
    g_useCharsetCode = false;
    EXPECT_EQ(Draw({{"|81", 0}}, true), Draw({{"|81", 0}}, false));
}

TEST(Fonts, AreSharedByTypeHeightSetAndWeight) {
    EXPECT_EQ(&GetCachedFont(1, 12, 0, false), &GetCachedFont(1, 12, 0, false));
    EXPECT_NE(&GetCachedFont(1, 12, 0, false), &GetCachedFont(1, 12, 0, true));
    EXPECT_EQ(GetCachedFont(20, 20, 129, false).Measure("a").height, 13) << "such a font has one size";
    EXPECT_EQ(GetCachedFont(-3, 12, 129, false).Measure("a").height, 12)
        << "an unknown type takes the usual face";
}

// Western faces have smaller letters in a line, so their lines are higher.
TEST(Fonts, TheUsualOneFollowsTheService) {
    struct Row {
        int service, height;
    };
    for (const Row& row : {Row{0, 12}, {1, 15}, {2, 12}, {5, 15}, {6, 14}, {12, 13}, {14, 15}, {19, 15}}) {
        g_serviceType = row.service;
        ChooseLanguage();
        CDCHelper text;
        text.SetFont(0, 12);
        EXPECT_EQ(text.GetTextExtentMixed("a").height, row.height) << row.service;
    }
    g_serviceType = 0;
    ChooseLanguage();
}
