// Draws and measures text. Fonts are selected by a number, the font type.
//
// If `g_useCharsetCode` is set, a text may contain character set codes: "|" and two hexadecimal digits. They
// give the character set of the text that follows.
#pragma once

#include <string_view>
#include <vector>

#include "core/service.h"
#include "platform/canvas.h"
#include "render/text_color.h"

extern bool g_useCharsetCode;

// Draws and measures text in one font. Create one for each redraw. Without a canvas, it can only measure.
class CDCHelper {
public:
    CDCHelper() = default;
    explicit CDCHelper(const platform::Canvas& dc) : m_dc(dc) {}

    // Type 0 is the default font for the language of the regional edition.
    void SetFont(int fontType, int height, bool bold = false);
    void SetTextColor(TextColor color) { m_color = color; }

    // These two read the character set codes in the text. Windows use them.
    void TextOutMixed(int x, int y, std::string_view text) const;
    platform::Size GetTextExtentMixed(std::string_view text) const;

    // These treat the whole text as one character set.
    void TextOutW(int x, int y, std::string_view text, int charset) const;
    platform::Size GetTextExtentW(std::string_view text, int charset) const;
    std::vector<platform::Font::Letter> LayOutLetters(std::string_view text, int charset) const;

private:
    platform::Canvas m_dc;
    int m_fontType = 0, m_height = 12, m_charset = 129;
    bool m_bold = false;
    TextColor m_color;
};

// Returns the size of a text. For callers that have no canvas.
platform::Size GetTextExtentDirect(std::string_view text, int fontType, int height, bool bold = false);

inline constexpr std::size_t kCharsetCodeLength = 3;
bool StartsWithCharsetCode(std::string_view text);
int ParseCharsetCode(std::string_view code);
// Returns the position of the first character set code, or the length of the text if it has none. Use this
// instead of searching for "|", which is also the second byte of some characters.
std::size_t FindCharsetCode(std::string_view text, int codePage = g_codePage);

// The font is valid until `ClearFontCache`.
platform::Font& GetCachedFont(int fontType, int height, int charset, bool bold);
void ClearFontCache();  // Call this when fonts were added or removed.
