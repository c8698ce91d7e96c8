/*
 * Checks fonts by drawing text into plain pixel buffers and by measuring it. Mixed text may
 * contain codes, a "|" with two hexadecimal digits, that switch the character set for what
 * follows; g_useCharsetCode decides whether they are recognised. Reference pictures are made from
 * separate runs or with fonts drawn earlier, so no picture has to be stored. The service type and
 * the embedded fonts are global state, which the tests put back at their end.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <vector>

#include "core/service.h"
#include "platform/files.h"
#include "render/embedded_fonts.h"
#include "render/fonts.h"
#include "render/texts/language.h"
#include "sample/writers/font_writer.h"
#include "tests/support/temp_folder.h"

namespace {

// Switches the codes on or off for one test. The end of the scope always switches them off, even
// if the test changed the flag itself.
struct CharsetCodeScope {
    explicit CharsetCodeScope(bool on) { g_useCharsetCode = on; }
    ~CharsetCodeScope() { g_useCharsetCode = false; }
};

// Separate runs are placed one after the other by their measured width. Mixed runs all start at 0,
// so only one should be passed.
std::vector<std::uint32_t> Draw(const std::vector<std::pair<std::string, int>>& runs, bool mixed) {
    std::vector<std::uint32_t> pixels(200 * 20, 0);
    CDCHelper text(platform::Canvas(pixels.data(), 200, 20, 200));
    text.SetFont(1, 15);
    text.SetTextColor(Rgb(255, 0, 0));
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
    const CharsetCodeScope codes(true);
    // Without a complete code, the result is the length of the text.
    EXPECT_EQ(FindCharsetCode("ab|8"), 4u);
    EXPECT_EQ(FindCharsetCode("|81abc"), 0u);
    // Neither "zz" nor "Fg" is a hexadecimal number, so the first code is the one at 7.
    EXPECT_EQ(FindCharsetCode("a|zz|Fg|a2"), 7u);
    EXPECT_EQ(FindCharsetCode("\x83|81|81", 932), 4u) << "the first \"|\" is part of a Japanese character";
    // In this code page, \x83 is a character of its own, so the "|" after it starts a code.
    EXPECT_EQ(FindCharsetCode("\x83|81|81", 1252), 1u);
    g_useCharsetCode = false;
    EXPECT_EQ(FindCharsetCode("|81abc"), 6u);
}

TEST(Fonts, DrawEachRunInItsCharacterSet) {
    const CharsetCodeScope codes(true);
    // "\xb0\xa1" is one Korean character or two western ones.
    const auto expected = Draw({{"ab", 0}, {"\xb0\xa1", 129}, {"\xb0\xa1", 0}, {"|", 0}}, false);
    // The code 81 is hexadecimal for 129, the Korean set. Codes take up no room, but the "|" at
    // the end has no digits and is drawn.
    EXPECT_EQ(Draw({{"ab|81\xb0\xa1|00\xb0\xa1|", 0}}, true), expected);
    CDCHelper text;
    text.SetFont(1, 15);
    EXPECT_EQ(text.GetTextExtentMixed("|81\xb0\xa1").width, text.GetTextExtentW("\xb0\xa1", 129).width);
    g_useCharsetCode = false;
    // With the codes switched off, the same characters are ordinary text.
    EXPECT_EQ(Draw({{"|81", 0}}, true), Draw({{"|81", 0}}, false));
}

TEST(Fonts, AreSharedByTypeHeightSetAndWeight) {
    // The addresses are compared, because equal requests must return the very same font.
    EXPECT_EQ(&GetCachedFont(1, 12, 0, false), &GetCachedFont(1, 12, 0, false));
    EXPECT_NE(&GetCachedFont(1, 12, 0, false), &GetCachedFont(1, 12, 0, true));
    EXPECT_EQ(GetCachedFont(20, 20, 129, false).Measure("a").height, 13) << "this font has only one size";
    EXPECT_EQ(GetCachedFont(-3, 12, 129, false).Measure("a").height, 12)
        << "the default font is used for an unknown type";
}

// The default font depends on the country. Western fonts have smaller letters at the same height, so their
// lines get some extra height.
TEST(Fonts, DefaultFontFollowsTheService) {
    struct Row {
        int service, height;
    };
    for (const Row& row : {Row{0, 12}, {1, 15}, {2, 12}, {5, 15}, {6, 14}, {12, 13}, {14, 15}, {19, 15}}) {
        g_serviceType = row.service;
        // The language has to be chosen again after each change of the service, before the font is
        // set.
        ChooseLanguage();
        CDCHelper text;
        text.SetFont(0, 12);
        EXPECT_EQ(text.GetTextExtentMixed("a").height, row.height) << row.service;
    }
    // Other tests rely on the Korean default, so both steps are repeated for it.
    g_serviceType = kKoreanService;
    ChooseLanguage();
}

TEST(Fonts, EmbeddedFontsAreLoaded) {
    const TempFolder folder;
    const auto draw = [](int type) {
        std::vector<std::uint32_t> pixels(100 * 16, 0);
        CDCHelper text(platform::Canvas(pixels.data(), 100, 16, 100));
        text.SetFont(type, 13);
        text.TextOutMixed(0, 0, "mix \xb0\xa1");
        return pixels;
    };
    // Drawn before anything is loaded, this is the reference for the system's font.
    const auto usual = draw(20);
    std::ifstream file("/usr/share/fonts/truetype/dejavu/DejaVuSerif.ttf", std::ios::binary);
    std::string font = WriteEmbeddedFont(std::string(std::istreambuf_iterator<char>(file), {}));
    platform::WriteWholeFile("data\\RixSquirrel_10.eot", font);
    // Half a file stands for a damaged font.
    platform::WriteWholeFile("data\\RixDiary_10.eot", font.substr(0, font.size() / 2));
    font[12] = 4;  // Marks the font as compressed, which isn't supported.
    platform::WriteWholeFile("data\\RixKid_10.eot", font);
    testing::internal::CaptureStderr();
    LoadEmbeddedFonts();
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_EQ(told.find("Squirrel"), std::string::npos);
    // One font is cut off, one is marked as compressed, and the last was never written. All three
    // get the same message.
    for (const std::string font : {"RixDiary_10", "RixKid_10", "RixMagic_10"}) {
        const std::string message = "The font data/" + font + ".eot is missing or damaged.\n";
        EXPECT_NE(told.find(message), std::string::npos) << told;
    }

    // This type was already drawn before loading, so a font kept from then would fail here.
    EXPECT_NE(draw(20), usual);
    EXPECT_EQ(draw(23), usual) << "the system's font replaces a damaged one";
    ReleaseEmbeddedFonts();
    // After the release, the type must return to the system's font.
    EXPECT_EQ(draw(20), usual);
}
