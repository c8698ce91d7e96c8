/*
 * Converts between numbers and texts and builds formatted strings of any length.
 */
#include "core/text_utils.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>
#include <cstdlib>

#include "core/mbcs.h"
#include "core/service.h"

std::string FormatThousands(int value) {
    std::string text = std::to_string(value);
    const std::size_t first = value < 0 ? 2 : 1;  // No comma directly after a minus sign.
    // Works from the right, so that an insertion doesn't shift the places still to come. For
    // -1234, `first` is 2 and the size is 5: one comma goes in at 2, giving "-1,234".
    for (std::size_t at = text.size(); at >= first + 3;) {
        at -= 3;
        text.insert(at, 1, ',');
    }
    return text;
}

int ParseHex(std::string_view text) {
    std::uint32_t value = 0;
    // The minimum keeps `substr` from throwing on texts shorter than two characters. "0x1f" gives
    // 1, then 1 * 16 + 15 = 31; with more than eight digits, only the last eight count.
    for (const char c : text.substr(std::min<std::size_t>(text.size(), 2))) {
        std::uint32_t digit = 0;  // Stays 0 if the character is no digit.
        if (c >= '0' && c <= '9') digit = c - '0';
        if (c >= 'a' && c <= 'f') digit = c - 'a' + 10;
        if (c >= 'A' && c <= 'F') digit = c - 'A' + 10;
        value = value << 4 | digit;
    }
    return static_cast<int>(value);
}

void StringToLower(std::string& text) { ToLowerMbcs(text, g_codePage); }

std::string FormatString(const char* format, ...) {
    std::va_list args;
    va_start(args, format);
    std::va_list again;
    // The first `vsnprintf` only measures and uses up `args`, so the second one needs its own
    // copy.
    va_copy(again, args);
    const int length = std::vsnprintf(nullptr, 0, format, args);
    va_end(args);
    std::string text(std::max(length, 0), '\0');
    std::vsnprintf(text.data(), text.size() + 1, format, again);
    va_end(again);
    return text;
}
