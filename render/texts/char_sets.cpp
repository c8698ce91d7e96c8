#include "render/texts/char_sets.h"

int CharsetToCodePage(int charset) {
    switch (charset) {
        case kShiftJisCharset: return 932;
        case kHangulCharset: return 949;
        case kGb2312Charset: return 936;
        case kBig5Charset: return 950;
        case kGreekCharset: return 1253;
        case kTurkishCharset: return 1254;
        case kVietnameseCharset: return 1258;
        case kHebrewCharset: return 1255;
        case kArabicCharset: return 1256;
        case kBalticCharset: return 1257;
        case kRussianCharset: return 1251;
        case kThaiCharset: return 874;
        case kEastEuropeCharset: return 1250;
        default: return 1252;
    }
}

int LocaleToCharset(std::string_view locale) {
    struct Row {
        std::string_view languages;
        int charset;
    };
    static constexpr Row kRows[] = {
        {"ar", kArabicCharset},     {"bg ru uk be", kRussianCharset},
        {"el", kGreekCharset},      {"cs hu pl ro hr sr bs sk sl mk", kEastEuropeCharset},
        {"he", kHebrewCharset},     {"ja", kShiftJisCharset},
        {"ko", kHangulCharset},     {"th", kThaiCharset},
        {"tr", kTurkishCharset},    {"et lv lt", kBalticCharset},
        {"vi", kVietnameseCharset},
    };
    const std::string_view language = locale.substr(0, locale.find('_'));
    if (language == "zh") {
        const std::string_view region = locale.substr(language.size());
        return region == "_TW" || region == "_HK" || region == "_MO" ? kBig5Charset : kGb2312Charset;
    }
    if (language.size() != 2) return kAnsiCharset;
    for (const Row& row : kRows) {
        if (row.languages.find(language) != row.languages.npos) return row.charset;
    }
    return kAnsiCharset;
}
