/*
 * Checks and converts typed text, byte by byte except where characters can have two bytes.
 */
#include "session/typed_texts.h"

#include <algorithm>

#include "core/mbcs.h"
#include "core/service.h"

bool IsDigitsAndBlanks(std::string& text) {
    // Each comma becomes a blank at the end, so "1,234" turns into "1234 " and keeps its length.
    const auto removed = std::erase(text, ',');
    text.append(removed, ' ');
    return std::ranges::all_of(text, [](char c) { return c == ' ' || (c >= '0' && c <= '9'); });
}

bool IsAsciiText(std::string_view text) {
    return std::ranges::none_of(text, [](char c) { return (c & 0x80) != 0; });
}

bool HasEdgeBlank(std::string_view text) { return text.empty() || text.front() == ' ' || text.back() == ' '; }

std::string UnderscoreToBlank(std::string_view text) {
    std::string result(text);
    // Steps by whole characters, so a second byte that equals '_' stays untouched.
    for (std::size_t i = 0; i < result.size(); i = NextChar(result, i, g_codePage)) {
        if (result[i] == '_') result[i] = ' ';
    }
    return result;
}
