// Character sets: the numbers that stand in texts behind "|" and choose a code page and a font.
#pragma once

#include <string_view>

enum CharacterSet : int {
    kAnsiCharset = 0,
    kShiftJisCharset = 128,
    kHangulCharset = 129,
    kGb2312Charset = 134,
    kBig5Charset = 136,
    kGreekCharset = 161,
    kTurkishCharset = 162,
    kVietnameseCharset = 163,
    kHebrewCharset = 177,
    kArabicCharset = 178,
    kBalticCharset = 186,
    kRussianCharset = 204,
    kThaiCharset = 222,
    kEastEuropeCharset = 238,
};

int CharsetToCodePage(int charset);
// Of a language such as "ko_KR" or "zh_TW".
int LocaleToCharset(std::string_view locale);
