// Splits a line of text into words. A text in quotation marks is one word. In data files, "//" begins a
// comment.
#pragma once

#include <iosfwd>
#include <string>
#include <string_view>
#include <vector>

class CTokenizer {
public:
    // Replaces all tokens. Pass false for `hasComments` if a player has typed the line, because "//" is
    // ordinary text there.
    void Tokenize(std::string_view line, bool hasComments = true);
    // Reads the next line and splits it. Returns false at the end of the text.
    bool ReadLine(std::istream& in);
    int Size() const { return static_cast<int>(m_tokens.size()); }

    // If there is no such word, shows an error with all words and returns an empty text.
    const std::string& operator[](int index) const;

private:
    std::vector<std::string> m_tokens;
};
