/*
 * Finds forbidden words in a text, regardless of upper and lower case and of character set codes.
 * The words and the text go through the same conversion, the words already when they are added. So
 * the code page settings must be final before the words are loaded.
 */
#include "render/texts/word_filter.h"

#include <algorithm>

#include "core/mbcs.h"
#include "core/text_table.h"
#include "render/texts/text_encoding.h"

CWordFilter g_wordFilter;

namespace {

std::string Lowered(std::string_view text) {
    std::string lowered = DecodeCharsetCodes(text);
    ToLowerMbcs(lowered, GetDecodedTextCodePage());
    return lowered;
}

}  // namespace

void CWordFilter::Load(const char* fileName) {
    m_words.clear();
    TextTable table;
    TextTable::Tokens words;
    table.Load(words, fileName, TextTable::kFieldsAndLines);
    for (const std::string_view word : words) AddWord(word);
}

// Spaces before a word are part of it, so " rat" doesn't forbid "pirate". Spaces after a word are removed.
void CWordFilter::AddWord(std::string_view text) {
    // A line of spaces would otherwise leave an empty word, because `npos + 1` is 0.
    if (text.find_first_not_of(" \t") == text.npos) return;
    m_words.push_back(Lowered(text.substr(0, text.find_last_not_of(' ') + 1)));
}

bool CWordFilter::IsClean(std::string_view text) const {
    const std::string lowered = Lowered(text);
    return std::ranges::none_of(
        m_words, [&](const std::string& word) { return Contains(lowered, word, GetDecodedTextCodePage()); });
}
