/*
 * Chooses installed fonts for font types, caches them, and draws or measures texts with them.
 * `CDCHelper::SetFont` settles the type, height and first character set. The mixed methods then
 * split a text into runs of one character set, and each run goes through `GetCachedFont`, which
 * calls `MakeStyle` only for a combination it has not seen yet. The cache is shared by all helpers
 * and grows until `ClearFontCache` empties it.
 */
#include "render/fonts.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <string>
#include <tuple>

#include "core/mbcs.h"
#include "core/service.h"
#include "core/text_utils.h"
#include "platform/encoding.h"
#include "render/embedded_fonts.h"
#include "render/texts/char_sets.h"
#include "render/texts/language.h"

namespace {

// Embedded fonts have this height whatever the caller asks for.
constexpr int kEmbeddedFontHeight = 13;

// The font for one font type. The system is searched for a font called `name` or `otherName`. If neither is
// installed, `substitute` is used. `size` and `substituteSize` are the height of the letters as a fraction of
// the line's height.
struct FontFace {
    const char* name;  // In the code page of `charset`.
    const char* otherName;
    double size;
    const char* substitute;
    double substituteSize;
    int charset;
};

// clang-format off
constexpr FontFace kFontFaces[] = {
    {"굴림",                                                         "Gulim",     1,    "NanumGothic",      1,    kHangulCharset},
    {"Arial",                                                        "Arial",     0.87, "DejaVu Sans",      0.74, kAnsiCharset},
    {"\x82\x6c\x82\x72\x20\x82\x6f\x83\x53\x83\x56\x83\x62\x83\x4e", "MS Gothic", 1,    "Noto Sans CJK JP", 1,    kShiftJisCharset},
    {"\xcb\xce\xcc\xe5",                                             "SimSun",    1,    "Noto Sans CJK SC", 1,    kGb2312Charset},
    {"\xb2\xd3\xa9\xfa\xc5\xe9",                                     "MingLiU",   1,    "Noto Sans CJK TC", 1,    kBig5Charset},
    {"Tahoma",                                                       "Tahoma",    0.83, "Loma",             0.83, kThaiCharset},
    {"Arial",                                                        "Arial",     0.87, "DejaVu Sans",      0.74, kTurkishCharset},
    {"Verdana",                                                      "Verdana",   0.82, "DejaVu Sans",      0.78, kAnsiCharset},
    {"Verdana",                                                      "Verdana",   0.82, "DejaVu Sans",      0.78, kAnsiCharset},
    {"Arial",                                                        "Arial",     0.87, "DejaVu Sans",      0.74, kRussianCharset},
    {"Arial",                                                        "Arial",     0.87, "DejaVu Sans",      0.74, kVietnameseCharset},
    {"Tahoma",                                                       "Tahoma",    0.83, "DejaVu Sans",      0.78, kArabicCharset},
};
// clang-format on

const FontFace& GetFontFace(int fontType) {
    // Other types, including those of the embedded fonts, fall back to the first entry.
    const bool isKnown = fontType >= 0 && fontType < static_cast<int>(std::size(kFontFaces));
    return kFontFaces[isKnown ? fontType : 0];
}

// Describes a font, with the substitute as the starting point and an installed face in its place
// if there is one. `charset` sets only the code page of the text. The face depends on `fontType`
// alone.
platform::Font::Style MakeStyle(int fontType, int height, int charset, bool bold) {
    platform::Font::Style style;
    style.codePage = CharsetToCodePage(charset);
    style.height = height;
    style.bold = bold;
    const FontFace& face = GetFontFace(fontType);
    double size = face.substituteSize;
    style.faces = face.substitute;
    // `name` comes last and therefore wins if both names are installed. The size changes together
    // with the face, because letters of the same nominal size differ in height between fonts.
    for (const char* name : {face.otherName, face.name}) {
        const std::string utf8 = platform::ToUtf8(name, CharsetToCodePage(face.charset));
        if (!platform::IsFaceInstalled(utf8)) continue;
        size = face.size;
        style.faces = utf8;
    }
    // For type 1 and a line height of 15, Arial gets 15 * 0.87 = 13.05, so 13, and the substitute
    // gets 15 * 0.74 = 11.1, so 11.
    style.size = std::max(1, static_cast<int>(std::lround(height * size)));
    // The face chosen above stays in the list after the embedded font, as the fallback if that
    // font could not be loaded.
    if (fontType >= kFirstEmbeddedFont) style.faces = GetEmbeddedFontName(fontType) + ',' + style.faces;
    return style;
}

using FontKey = std::tuple<int, int, int, bool>;
// The character set is part of the key because the same face needs another code page for each one.
std::map<FontKey, std::unique_ptr<platform::Font>> g_fonts;

struct DefaultFont {
    int type;
    int extraHeight;  // Added to the height of a line, because western fonts have smaller letters.
};

// The types returned here are indexes into `kFontFaces`, so the two must be changed together.
DefaultFont GetDefaultFont() {
    switch (g_langType) {
        case 1:
            if (g_serviceType == kIndonesianService) return {8, 2};
            if (g_serviceType == kRussianService) return {9, 3};
            // 1254 is the Turkish code page. Entry 6 differs from entry 1 only in its character
            // set.
            return {g_codePage == 1254 ? 6 : 1, 3};
        case 2: return {2, 0};
        case 3: return {3, 0};
        case 4: return {4, 0};
        case 5: return {5, 3};
        case 6: return {7, g_serviceType == kPortugueseService || g_serviceType == kService18 ? 1 : 3};
        case 7: return {10, 3};
        case 11: return {11, 3};
        default: return {0, 0};
    }
}

// Calls `use(run, charset)` for each part of a text that is in one character set, from left to right.
template <typename Use>
void ForEachRun(std::string_view text, int charset, const Use& use) {
    // With codes enabled and a starting set of 129, "ab|00cd" gives "ab" in set 129 and then "cd"
    // in set 0. A code holds until the next one. Adjacent codes, or one at the start, produce no
    // empty run.
    while (!text.empty()) {
        const std::size_t code = FindCharsetCode(text, CharsetToCodePage(charset));
        if (code > 0) use(text.substr(0, code), charset);
        if (code == text.size()) return;
        charset = ParseCharsetCode(text.substr(code));
        text.remove_prefix(code + kCharsetCodeLength);
    }
}

}  // namespace

// The length is checked before the characters are read, so any text may be passed, even an empty
// one. While `g_useCharsetCode` is off, no code is ever found and a text stays a single run.
bool StartsWithCharsetCode(std::string_view text) {
    return g_useCharsetCode && text.size() >= kCharsetCodeLength && text[0] == '|' && IsHexDigit(text[1]) &&
           IsHexDigit(text[2]);
}

// Call this only where `StartsWithCharsetCode` is true, because `std::stoi` throws if there are no
// digits. "|81" gives 8 * 16 + 1 = 129.
int ParseCharsetCode(std::string_view code) { return std::stoi(std::string(code.substr(1, 2)), nullptr, 16); }

std::size_t FindCharsetCode(std::string_view text, int codePage) {
    std::size_t start = 0;
    // Moves by whole characters, so `codePage` must be that of the run being searched. This is why
    // `ForEachRun` passes the current character set each time.
    while (start < text.size() && !StartsWithCharsetCode(text.substr(start)))
        start = NextChar(text, start, codePage);
    return start;
}

platform::Font& GetCachedFont(int fontType, int height, int charset, bool bold) {
    // This has to happen before the lookup. Otherwise type 21 at heights 12 and 18 would fill two
    // entries with the same font.
    if (fontType >= kFirstEmbeddedFont) {
        height = kEmbeddedFontHeight;
        bold = false;
    }
    auto& font = g_fonts[{fontType, height, charset, bold}];
    // Installed faces are looked up only here, so a font added later has no effect on an existing
    // entry until the cache is cleared.
    if (!font) font = std::make_unique<platform::Font>(MakeStyle(fontType, height, charset, bold));
    return *font;
}

void ClearFontCache() { g_fonts.clear(); }

// The extra height applies only to type 0. If `g_langType` is 5, type 0 with height 12 becomes
// type 5 with height 15, while a direct request for type 5 keeps 12. The face's character set
// becomes the one in which the mixed methods start.
void CDCHelper::SetFont(int fontType, int height, bool bold) {
    if (fontType == 0) {
        const DefaultFont usual = GetDefaultFont();
        fontType = usual.type;
        height += usual.extraHeight;
    }
    m_fontType = fontType;
    m_height = height;
    m_charset = GetFontFace(fontType).charset;
    m_bold = bold;
}

// The font is fetched anew in each call, so the helper keeps no reference that `ClearFontCache`
// would leave dangling.
void CDCHelper::TextOutW(int x, int y, std::string_view text, int charset) const {
    m_dc.DrawText(GetCachedFont(m_fontType, m_height, charset, m_bold), x, y, text, m_color.Argb());
}

platform::Size CDCHelper::GetTextExtentW(std::string_view text, int charset) const {
    return GetCachedFont(m_fontType, m_height, charset, m_bold).Measure(text);
}

std::vector<platform::Font::Letter> CDCHelper::LayOutLetters(std::string_view text, int charset) const {
    return GetCachedFont(m_fontType, m_height, charset, m_bold).GetLetterPositions(text);
}

void CDCHelper::TextOutMixed(int x, int y, std::string_view text) const {
    ForEachRun(text, m_charset, [&](std::string_view run, int charset) {
        TextOutW(x, y, run, charset);
        // Measures with the same font that drew the run, so the next one starts right behind it.
        // After a run 30 pixels wide at x = 100, the next begins at 130.
        x += GetTextExtentW(run, charset).width;
    });
}

// Runs stand side by side, so widths add up and the tallest run sets the height: 30 x 12 and 20 x
// 14 give 50 x 14.
platform::Size CDCHelper::GetTextExtentMixed(std::string_view text) const {
    platform::Size size;
    ForEachRun(text, m_charset, [&](std::string_view run, int charset) {
        const platform::Size part = GetTextExtentW(run, charset);
        size.width += part.width;
        size.height = std::max(size.height, part.height);
    });
    return size;
}

// Goes through `SetFont` like drawing does, so type 0 and its extra height give the same size as
// on a canvas.
platform::Size GetTextExtentDirect(std::string_view text, int fontType, int height, bool bold) {
    CDCHelper helper;
    helper.SetFont(fontType, height, bold);
    return helper.GetTextExtentMixed(text);
}
