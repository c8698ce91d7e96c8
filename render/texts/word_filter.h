// The words that are forbidden in chat lines, names and titles.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class CWordFilter {
public:
    void Load(const char* fileName);  // Replaces all words by those in the file.
    void AddWord(std::string_view text);

    bool IsClean(std::string_view text) const;
    bool HasForbiddenWord(std::string_view text) const { return !IsClean(text); }

private:
    std::vector<std::string> m_words;
};

extern CWordFilter g_wordFilter;
