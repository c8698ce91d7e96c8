#include "core/mbcs.h"

#include <algorithm>

#include "platform/encoding.h"
#include "platform/letter_case.h"

std::size_t NextChar(std::string_view text, std::size_t position, int codePage) {
    if (position >= text.size()) return text.size();
    const bool isDouble = platform::IsLeadByte(static_cast<unsigned char>(text[position]), codePage);
    return std::min(position + (isDouble ? 2 : 1), text.size());
}

std::size_t PrevChar(std::string_view text, std::size_t position, int codePage) {
    // Search from the start of the text. A search backwards could mistake the second byte of a character for
    // a first one.
    std::size_t previous = 0;
    for (std::size_t next = 0; next < std::min(position, text.size()); next = NextChar(text, next, codePage))
        previous = next;
    return previous;
}

bool Contains(std::string_view text, std::string_view part, int codePage) {
    for (std::size_t i = 0; i < text.size(); i = NextChar(text, i, codePage)) {
        if (text.substr(i).starts_with(part)) return true;
    }
    return part.empty();
}

void ToLowerMbcs(std::string& text, int codePage) {
    for (std::size_t i = 0; i < text.size(); i = NextChar(text, i, codePage)) {
        text[i] = platform::ToLower(text[i]);
    }
}
