/*
 * Checks where message texts come from and how they are filled in: the table that is built in for
 * Korea, the table file of other services, texts for server codes, placeholders, times and
 * scrambled Korean texts. The service type, the charset option and the loaded table are global. So
 * a test that changes them must restore the Korean state, either through `ScopedServiceTexts` or
 * by hand.
 */
#include "render/texts/msg_strings.h"

#include <gtest/gtest.h>

#include "core/service.h"
#include "render/fonts.h"
#include "render/texts/coded_texts.h"
#include "render/texts/korean_service.h"
#include "render/texts/language.h"
#include "tests/support/client_folder.h"

namespace {

// Loads the texts of a service and returns to the Korean ones at the end of the scope. Both calls
// take no arguments, so `g_serviceType` must be set before them.
struct ScopedServiceTexts {
    explicit ScopedServiceTexts(int type) {
        g_serviceType = type;
        ChooseLanguage();
        LoadMsgStringTable();
    }
    ~ScopedServiceTexts() {
        g_useCharsetCode = false;
        g_serviceType = kKoreanService;
        ChooseLanguage();
        LoadMsgStringTable();
    }
};

}  // namespace

TEST(MsgStrings, TheKoreanTableIsBuiltIn) {
    TempClientFolder folder;
    // The folder is empty, so the texts can't come from a file.
    const ScopedServiceTexts service(0);
    EXPECT_STREQ(MsgStr(TextId{0}), "동의 하십니까?");
    EXPECT_STREQ(MsgStr(TextId{1000}), "Creator");
    EXPECT_STREQ(MsgStr(TextId{1954}), "현재 위치에서는 상점 및 채팅방의 생성이 불가능합니다.");
    EXPECT_STREQ(MsgStr(TextId{6}), "NO MSG");
    // Ids outside the table, past its end or negative, are named in the text. Id 6 is inside it
    // and gives the plain text.
    EXPECT_STREQ(MsgStr(TextId{1955}), "NO MSG : 1955");
    EXPECT_STREQ(GetMsgStringRaw(TextId{-1}), "NO MSG : -1");
}

TEST(MsgStrings, OtherServicesReadTheirFile) {
    TempClientFolder folder;
    // A `#` ends each text, and a lone one is an empty text. This makes four entries, so id 4 is
    // past the end.
    folder.Write("msgStringTable.txt", "zero#\r\n/help : x#\r\n#\r\nNO MSG#\r\n");
    const ScopedServiceTexts service(1);
    EXPECT_STREQ(MsgStr(TextId{0}), "zero");
    EXPECT_STREQ(MsgStr(TextId{2}), "");
    EXPECT_STREQ(MsgStr(TextId{4}), "NO MSG");
    // Adds a charset prefix to the texts. Those that start with a slash, the text `NO MSG` and raw
    // texts must stay without it.
    g_useCharsetCode = true;
    EXPECT_STREQ(MsgStr(TextId{0}), "|00zero");
    EXPECT_STREQ(MsgStr(TextId{1}), "/help : x");
    EXPECT_STREQ(MsgStr(TextId{3}), "NO MSG");
    EXPECT_STREQ(GetMsgStringRaw(TextId{0}), "zero");
    // A reload must not leave texts of the old table.
    folder.Write("msgStringTable.txt", "null#\r\n");
    LoadMsgStringTable();
    // The old text was already requested with its prefix, so a prefixed copy that survived the
    // reload would show up here.
    EXPECT_STREQ(MsgStr(TextId{0}), "|00null");
}

TEST(MsgStrings, FindsTheTextOfACode) {
    // The second entry is a range: codes 3 to 5 belong to successive texts, so code 5 gives the
    // text 5 - 3 = 2 places after the first.
    constexpr CodedText kTexts[] = {{1, kTextTooHeavy}, {3, 5, kTextTradeDone}};
    EXPECT_EQ(FindTextForCode(kTexts, 1), kTextTooHeavy);
    EXPECT_EQ(FindTextForCode(kTexts, 2), kNoText);
    EXPECT_EQ(FindTextForCode(kTexts, 3), kTextTradeDone);
    EXPECT_EQ(FindTextForCode(kTexts, 5), kTextTradeDone + 2);
    EXPECT_EQ(FindTextForCode(kTexts, 6), kNoText);
}

TEST(MsgStrings, InvalidFormatTextsDoNoHarm) {
    const std::string name = "Anna";
    // 2.25 is exactly halfway and is rounded to the even digit, 2.2.
    EXPECT_EQ(FormatText("%s has %d of %02d, 100%% or %.1f", name, 3, 7, 2.25),
              "Anna has 3 of 07, 100% or 2.2");
    EXPECT_EQ(FormatText("[%-4s|%4s] %x %c %u %ld", "ab", "cd", 255, 'A', 5u, -6L), "[ab  |  cd] ff A 5 -6");
    // If a type doesn't fit its placeholder, the value is shown anyway. Unknown placeholders stay as they
    // are.
    EXPECT_EQ(FormatText("%s and %d", 12, "text"), "12 and text");
    EXPECT_EQ(FormatText("%d %s", 2.9, 1.5), "2 1.5");
    // Only one value is given, so the second `%s` also stays visible.
    EXPECT_EQ(FormatText("%s %s %n %99999999d", "one"), "one %s %n %99999999d");
    // For `printf`, the space would be a flag and `% s` a placeholder that takes the value.
    EXPECT_EQ(FormatText("50% sure %", 1), "50% sure %");
    EXPECT_EQ(FormatText("%s", static_cast<const char*>(nullptr)), "");
}

TEST(MsgStrings, FormatTimes) {
    TempClientFolder folder;
    folder.Write("msgStringTable.txt", "%m/%d %H:%M#\r\n");
    const ScopedServiceTexts service(1);
    // The time is shown in the local time zone, so the zone must be fixed for the expected text.
    setenv("TZ", "UTC", 1);
    tzset();
    // 32 days after the 1st of January is the 2nd of February, and 3660 seconds are an hour and a
    // minute.
    EXPECT_EQ(FormatMsgTime(TextId{0}, 86400 * 32 + 3660), "02/02 01:01");
    unsetenv("TZ");
    tzset();
}

TEST(KoreanService, HasSpecialIdsAndScrambledTexts) {
    EXPECT_TRUE(IsSpecialIdKorea(2919549));
    EXPECT_TRUE(IsSpecialIdKorea(2919554));
    EXPECT_FALSE(IsSpecialIdKorea(2919553));
    const std::string text = "Ab 12, 가격\x80";
    EXPECT_NE(DescrambleText(text), text);
    // Scrambling is its own inverse, so one function serves both directions.
    EXPECT_EQ(DescrambleText(DescrambleText(text)), text);
    EXPECT_EQ(DescrambleText(" 12,.\xa4\xc0"), " 12,.\xa4\xc0");
    // Other services have neither scrambled texts nor special ids.
    g_serviceType = kEnglishService;
    EXPECT_EQ(DescrambleText(text), text);
    EXPECT_FALSE(IsSpecialIdKorea(2919549));
    g_serviceType = kKoreanService;
}
