/*
 * Walks through texts whose code page may change at character set codes. `CutLetters` repeats
 * `NextLetter`, which hands the current code page from step to step through its reference
 * parameter.
 */
#include "render/texts/letters.h"

#include "core/mbcs.h"
#include "platform/encoding.h"
#include "render/fonts.h"
#include "render/texts/char_sets.h"

// `position` must not exceed the size of `text`, or `substr` throws.
std::size_t NextLetter(std::string_view text, std::size_t position, int& codePage) {
    if (StartsWithCharsetCode(text.substr(position))) {
        codePage = CharsetToCodePage(CharsetOfCode(text.substr(position)));
        return position + kCharsetCodeLength;
    }
    std::size_t next = NextChar(text, position, codePage);
    while (next < text.size() && platform::IsMark(static_cast<unsigned char>(text[next]), codePage)) ++next;
    return next;
}

std::string AsTyped(std::string text) {
    if (StartsWithCharsetCode(text)) text.erase(0, kCharsetCodeLength);
    return text;
}

// With two-byte letters and `bytes` = 5, the loop stops at 4. The result points into `text`.
std::string_view CutLetters(std::string_view text, std::size_t bytes, int codePage) {
    std::size_t end = 0;
    while (end < text.size()) {
        const std::size_t next = NextLetter(text, end, codePage);
        if (next > bytes) break;
        end = next;
    }
    return text.substr(0, end);
}
