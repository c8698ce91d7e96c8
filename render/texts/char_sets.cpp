/*
 * Translates between character sets, code pages and locales by searching small constant tables
 * from the start. No state is kept, and a failed search gives a default instead of an error.
 */
#include "render/texts/char_sets.h"

#include <algorithm>
#include <iterator>

int CharsetToCodePage(int charset) {
    const auto row = std::ranges::find(kCharsets, charset, &CharsetRow::charset);
    return row == std::end(kCharsets) ? kCharsets[0].codePage : row->codePage;
}

int CodePageToCharset(int codePage) {
    const auto row = std::ranges::find(kCharsets, codePage, &CharsetRow::codePage);
    return row == std::end(kCharsets) ? kAnsiCharset : row->charset;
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
    // Without "_", `find` returns `npos` and the whole locale is the language, so "ko" and "ko_KR"
    // give the same result.
    const std::string_view language = locale.substr(0, locale.find('_'));
    if (language == "zh") {
        const std::string_view region = locale.substr(language.size());
        return region == "_TW" || region == "_HK" || region == "_MO" ? kBig5Charset : kGb2312Charset;
    }
    // The substring search below needs this check: an empty language would be found in the first
    // row and count as Arabic.
    if (language.size() != 2) return kAnsiCharset;
    for (const Row& row : kRows) {
        if (row.languages.find(language) != row.languages.npos) return row.charset;
    }
    return kAnsiCharset;
}
