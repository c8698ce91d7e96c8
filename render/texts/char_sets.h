// Character sets. Their numbers appear in texts after "|", and select a code page and a font.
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

struct CharsetRow {
    CharacterSet charset;
    int codePage;
};
// clang-format off
inline constexpr CharsetRow kCharsets[] = {
    {kAnsiCharset,       1252},
    {kEastEuropeCharset, 1250},
    {kRussianCharset,    1251},
    {kGreekCharset,      1253},
    {kTurkishCharset,    1254},
    {kHebrewCharset,     1255},
    {kArabicCharset,     1256},
    {kBalticCharset,     1257},
    {kVietnameseCharset, 1258},
    {kThaiCharset,       874},
    {kShiftJisCharset,   932},
    {kGb2312Charset,     936},
    {kHangulCharset,     949},
    {kBig5Charset,       950},
};
// clang-format on

// An unknown character set or code page counts as the first row of `kCharsets`.
int CharsetToCodePage(int charset);
int CodePageToCharset(int codePage);
// Returns the character set for a language such as "ko_KR" or "zh_TW".
int LocaleToCharset(std::string_view locale);
