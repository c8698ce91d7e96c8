#include "render/texts/word_filter.h"

#include <algorithm>

#include "core/mbcs.h"
#include "core/service.h"
#include "core/text_table.h"

CWordFilter g_wordFilter;

void CWordFilter::Load(const char* fileName) {
    m_words.clear();
    TextTable table;
    TextTable::Tokens words;
    table.Load(words, fileName, TextTable::kFieldsAndLines);
    for (const std::string_view word : words) AddWord(word);
}

// Blanks before a word belong to it, so that " rat" spares "pirate"; those behind it don't.
void CWordFilter::AddWord(std::string_view text) {
    if (text.find_first_not_of(" \t") == text.npos) return;
    std::string word(text.substr(0, text.find_last_not_of(' ') + 1));
    ToLowerMbcs(word, g_codePage);
    m_words.push_back(std::move(word));
}

bool CWordFilter::IsClean(std::string_view text) const {
    std::string lowered(text);
    ToLowerMbcs(lowered, g_codePage);
    for (std::size_t i = 0; i < lowered.size(); i = NextChar(lowered, i, g_codePage)) {
        const std::string_view rest = std::string_view(lowered).substr(i);
        if (std::any_of(m_words.begin(), m_words.end(),
                        [rest](const std::string& word) { return rest.starts_with(word); }))
            return false;
    }
    return true;
}
