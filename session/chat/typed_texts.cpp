/*
 * Reads amounts that the player has typed, and checks or converts other typed texts.
 */
#include "session/chat/typed_texts.h"

#include <algorithm>

#include "core/mbcs.h"
#include "core/service.h"

std::int64_t ParseAmount(std::string_view typed) {
    constexpr std::int64_t kMaxAmount = 1'000'000'000'000;  // Greater amounts are clamped to this.
    constexpr std::string_view kSeparators = ",.' \xa0";
    const auto isDigit = [&](std::size_t i) {
        return i < typed.size() && typed[i] >= '0' && typed[i] <= '9';
    };
    // For a text of blanks only, npos is limited to the size and everything is removed. In the
    // next line npos + 1 then wraps to 0, so nothing more is cut.
    typed.remove_prefix(std::min(typed.find_first_not_of(' '), typed.size()));
    typed.remove_suffix(typed.size() - (typed.find_last_not_of(' ') + 1));
    std::int64_t amount = 0;
    for (std::size_t i = 0; i < typed.size(); ++i) {
        // A separator needs exactly three digits behind it. "1,000" passes, while "1,00" and
        // "1,0000" give -1.
        const bool isBeforeThree = isDigit(i + 1) && isDigit(i + 2) && isDigit(i + 3) && !isDigit(i + 4);
        // Clamping after each digit keeps the product far below the limit of 64 bits, however long
        // the text is.
        if (isDigit(i))
            amount = std::min(amount * 10 + (typed[i] - '0'), kMaxAmount);
        else if (i == 0 || !isBeforeThree || kSeparators.find(typed[i]) == kSeparators.npos)
            return -1;
    }
    return amount;
}

bool IsAsciiText(std::string_view text) {
    return std::ranges::none_of(text, [](char c) { return (c & 0x80) != 0; });
}

// An empty text counts as having a blank. The check must come first, since front and back need a
// character.
bool HasEdgeBlank(std::string_view text) { return text.empty() || text.front() == ' ' || text.back() == ' '; }

std::string UnderscoreToBlank(std::string_view text) {
    std::string result(text);
    // In some code pages the second byte of a character can equal '_'. Stepping by characters
    // leaves such bytes alone.
    for (std::size_t i = 0; i < result.size(); i = NextChar(result, i, g_codePage)) {
        if (result[i] == '_') result[i] = ' ';
    }
    return result;
}
