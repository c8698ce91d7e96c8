// Fonts by number, and texts that may change their character set midway.
//
// Where `g_useCharsetCode` is set, "|" and two hexadecimal digits in a text name the character set of what
// follows.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "core/service.h"
#include "platform/canvas.h"
#include "render/text_color.h"

extern bool g_useCharsetCode;

// Draws and measures text in one font. Made anew for each redraw; without a surface it only measures.
class CDCHelper {
public:
    CDCHelper() = default;
    explicit CDCHelper(const platform::Canvas& dc) : m_dc(dc) {}

    // Type 0 is the usual font of the service's language.
    void SetFont(int fontType, int height, bool bold = false);
    void SetTextColor(TextColor color) { m_color = color; }

    // What windows use: each run of the text in its own character set.
    void TextOutMixed(int x, int y, std::string_view text) const;
    platform::Size GetTextExtentMixed(std::string_view text) const;

    // The whole text in one character set.
    void TextOutW(int x, int y, std::string_view text, int charset) const;
    platform::Size GetTextExtentW(std::string_view text, int charset) const;
    std::vector<platform::Font::Letter> PlaceLetters(std::string_view text, int charset) const;

private:
    platform::Canvas m_dc;
    int m_fontType = 0, m_height = 12, m_charset = 129;
    bool m_bold = false;
    TextColor m_color;
};

// The size of a text without a surface at hand.
platform::Size GetTextExtentDirect(std::string_view text, int fontType, int height, bool bold = false);

inline constexpr std::size_t kCharsetCodeLength = 3;
bool StartsWithCharsetCode(std::string_view text);
int CharsetOfCode(std::string_view code);
// Where the first such code begins; the length of the text when it has none. In some code pages "|" is also
// the second byte of a character.
std::size_t FindCharsetCode(std::string_view text, int codePage = g_codePage);

// Kept until all are forgotten.
platform::Font& GetCachedFont(int fontType, int height, int charset, bool bold);
void ForgetCachedFonts();  // when other faces are there: they are made anew
