// Reads the text tables of the data folder, whose fields end with '#'.
#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "core/file.h"

// Owns the files that it has read: the tokens that it hands out point into them and live until `Clear`. What
// a table keeps longer, it copies.
class TextTable {
public:
    enum Mode {
        kFields = 0,          // what ends with '#'; the rest of a line is dropped
        kFieldsAndLines = 1,  // also the text of a line that ends without '#'
        kMarkedFields = 2,    // the same, with a null token (no data) behind each '#'
    };
    using Tokens = std::vector<std::string_view>;

    // Replaces `tokens`. False, without a word, when there is no such file. Lines that begin with "//" are
    // comments. A line ends with CR, LF or both.
    bool Load(Tokens& tokens, const char* fileName, Mode mode);
    void Clear() { m_files.clear(); }

private:
    std::deque<CFile> m_files;
};

// Calls `row(const std::string_view* fields)` for each `N` fields of a table. What is left over at its end is
// dropped. False when there is no such file.
template <std::size_t N, typename Row>
bool ForEachTableRow(const char* fileName, Row row) {
    TextTable reader;
    TextTable::Tokens tokens;
    if (!reader.Load(tokens, fileName, TextTable::kFields)) return false;
    for (std::size_t i = 0; i + N <= tokens.size(); i += N) row(&tokens[i]);
    return true;
}

// The decimal number at the start of a token; 0 when there is none.
int TokenToInt(std::string_view token);

// Gives the name of a table in the folder of the player's language. The language puts its own here; until
// then names stay as they are.
using LocalizePath = std::string (*)(const std::string& name);
void SetTextTableLocalizer(LocalizePath localize);
