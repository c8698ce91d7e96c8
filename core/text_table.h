// Reads the text tables of the data folder, whose fields end with '#'.
#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "core/file.h"

// Owns the files that it has read. The tokens point into these files and are valid until `Clear`, so copy
// what is needed longer.
class TextTable {
public:
    enum Mode {
        kFields = 0,          // Only texts that end with '#'. The rest of a line is ignored.
        kFieldsAndLines = 1,  // Also the text at the end of a line without '#'.
        // The same as `kFieldsAndLines`, with a null token (no data) after each '#'.
        kMarkedFields = 2,
    };
    using Tokens = std::vector<std::string_view>;

    // Replaces `tokens`. Returns false if there is no such file, without reporting it. Lines that begin with
    // "//" are comments. A line ends with CR, LF or both.
    bool Load(Tokens& tokens, const char* fileName, Mode mode);
    void Clear() { m_files.clear(); }

private:
    std::deque<CFile> m_files;
};

// Calls `row(const std::string_view* fields)` for every `N` fields of a table. An incomplete last row is
// ignored. Returns false if there is no such file.
template <std::size_t N, typename Row>
bool ForEachTableRow(const char* fileName, Row row) {
    TextTable reader;
    TextTable::Tokens tokens;
    if (!reader.Load(tokens, fileName, TextTable::kFields)) return false;
    for (std::size_t i = 0; i + N <= tokens.size(); i += N) row(&tokens[i]);
    return true;
}

// Returns the decimal number at the start of a token, or 0 if there is none.
int TokenToInt(std::string_view token);

// Returns the name of a table in the folder of the player's language. The code for languages sets this
// function. Until then, names stay unchanged.
using PathLocalizer = std::string (*)(const std::string& name);
void SetTextTableLocalizer(PathLocalizer localize);
