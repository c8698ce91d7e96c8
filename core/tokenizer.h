// Splits a line of text into words; text in quotes is one word, and "//" begins a comment, except in what
// players type.
#pragma once

#include <iosfwd>
#include <string>
#include <string_view>
#include <vector>

class CTokenizer {
public:
    void Tokenize(std::string_view line, bool hasComments = true);  // replaces all tokens
    bool ReadLine(std::istream& in);                                // takes the next line; false at the end
    int Size() const { return static_cast<int>(m_tokens.size()); }

    // Outside the line: reports it with all tokens, and gives an empty text.
    const std::string& operator[](int index) const;

private:
    std::vector<std::string> m_tokens;
};
