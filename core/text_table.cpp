/*
 * Splits the text of a table into tokens in one pass and converts tokens to numbers. `Load` passes
 * the name through the localizer, if one is set, and keeps the opened file in `m_files`, because
 * the tokens are only views.
 */
#include "core/text_table.h"

#include <charconv>

namespace {

PathLocalizer g_localize = nullptr;

void SplitTokens(std::string_view text, TextTable::Mode mode, TextTable::Tokens& tokens) {
    std::size_t start = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (c != '\n' && c != '\r' && c != '#') continue;
        const std::string_view token = text.substr(start, i - start);
        const bool isComment = token.starts_with("//");
        if (c == '#') {
            // A '#' doesn't end a comment: `start` stays at the "//", so the comment runs on to
            // the end of the line.
            if (isComment) continue;
            // Empty fields count too, which keeps the columns in place: "a##b#" gives "a", "" and
            // "b".
            tokens.push_back(token);
            if (mode == TextTable::kMarkedFields) tokens.emplace_back();
        } else if (mode != TextTable::kFields && !token.empty() && !isComment) {
            tokens.push_back(token);
        }
        start = i + 1;
    }
}

}  // namespace

bool TextTable::Load(Tokens& tokens, const char* fileName, Mode mode) {
    tokens.clear();
    tokens.reserve(4096);
    const std::string path = g_localize ? g_localize(fileName) : fileName;
    CFile& file = m_files.emplace_back();
    if (!file.Open(path.c_str())) {
        m_files.pop_back();
        return false;
    }
    const auto bytes = file.Bytes();
    SplitTokens({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, mode, tokens);
    return true;
}

int TokenToInt(std::string_view token) {
    const auto first = token.find_first_not_of(" \t");
    if (first == token.npos) return 0;
    // `from_chars` accepts neither leading blanks nor a plus sign, so both are removed first. If
    // the number doesn't fit an int, `value` stays 0.
    token.remove_prefix(token[first] == '+' ? first + 1 : first);
    int value = 0;
    std::from_chars(token.data(), token.data() + token.size(), value);
    return value;
}

void SetTextTableLocalizer(PathLocalizer localize) { g_localize = localize; }
