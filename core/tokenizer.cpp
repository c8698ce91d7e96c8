/*
 * Splits a line with a small state machine that runs over its characters once. `ReadLine` feeds it
 * from a stream, and the words stay in `m_tokens` until the next line replaces them.
 */
#include "core/tokenizer.h"

#include <istream>

#include "core/error_msg.h"

void CTokenizer::Tokenize(std::string_view line, bool hasComments) {
    m_tokens.clear();
    enum { kInToken, kBetween, kInQuotes } state = kInToken;
    const auto isSpace = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
    std::string token;
    const auto endToken = [&] {
        m_tokens.push_back(std::move(token));
        // A moved-from string has no guaranteed content, so it is cleared before the next word.
        token.clear();
        state = kBetween;
    };
    for (std::size_t i = 0; i < line.size(); ++i) {
        const char c = line[i];
        if (state == kInQuotes) {
            if (c == '"') {
                // The closing quotation mark ends the word even if it is empty, so "" gives an
                // empty word, and text directly after it starts a new one.
                endToken();
            } else {
                token += c;
            }
            continue;
        }
        if (isSpace(c)) {
            // The state begins as `kInToken`, so without `i > 0` a line with a leading space would
            // get an empty first word.
            if (state == kInToken && i > 0) endToken();
            state = kBetween;
            continue;
        }
        if (hasComments && line.substr(i).starts_with("//")) return;
        state = kInToken;
        if (c == '"') {
            token.clear();  // Text directly before a quotation mark is dropped.
            state = kInQuotes;
        } else {
            token += c;
        }
    }
    // Adds the word that the end of the line cuts off, including one whose quotation mark was
    // never closed. An empty line is excluded because its state is still `kInToken`.
    if (state != kBetween && !line.empty()) m_tokens.push_back(std::move(token));
}

bool CTokenizer::ReadLine(std::istream& in) {
    std::string line;
    if (!std::getline(in, line)) {
        m_tokens.clear();
        return false;
    }
    Tokenize(line);
    return true;
}

const std::string& CTokenizer::operator[](int index) const {
    // Static, because the function returns a reference that must outlive the call.
    static const std::string empty;
    if (index >= 0 && index < Size()) return m_tokens[index];
    ErrorMsg("Error in CTokenizer :: operator []");
    for (const std::string& token : m_tokens) ErrorMsg(token);
    return empty;
}
