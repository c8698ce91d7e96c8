#include "core/lua50_syntax.h"

#include <algorithm>
#include <vector>

namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsWordPart(char c) { return IsDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; }

class Lua51Converter {
public:
    Lua51Converter(std::string_view script, bool entersLoops) : m_in(script), m_entersLoops(entersLoops) {}

    std::string Convert() {
        while (m_place < m_in.size()) ConvertToken();
        m_out += m_in.substr(m_copied);
        return std::move(m_out);
    }

private:
    char At(std::size_t distance = 0) const {
        return m_place + distance < m_in.size() ? m_in[m_place + distance] : '\0';
    }

    template <typename IsPart>
    void SkipWhile(const IsPart& isPart) {
        while (m_place < m_in.size() && isPart(m_in[m_place])) ++m_place;
    }

    void Insert(std::string_view text, std::size_t place) {
        m_out += m_in.substr(m_copied, place - m_copied);
        m_out += text;
        m_copied = place;
    }

    void ConvertToken() {
        const char c = At();
        if (c == '-' && At(1) == '-') return SkipComment();
        if (c == '[' && ConvertLongString()) return;
        if (c == '"' || c == '\'') return SkipString(c);
        if (c == '.' && At(1) == '.') return SkipWhile([](char dot) { return dot == '.'; });
        if (IsDigit(c) || (c == '.' && IsDigit(At(1)))) return ConvertNumber();
        if (IsWordPart(c)) return ConvertWord();
        ++m_place;
    }

    void SkipComment() {
        m_place += 2;
        if (!ConvertLongString()) SkipWhile([](char c) { return c != '\n' && c != '\r'; });
    }

    void SkipString(char quote) {
        for (++m_place; m_place < m_in.size() && At() != quote; ++m_place)
            if (At() == '\\') ++m_place;
        ++m_place;
    }

    // Handles a string in long brackets ("[[" or "[=["). Returns false if none begins here. If there are some
    // "=" between the opening brackets, the string ends at the next closing brackets with the same number of
    // "=".
    bool ConvertLongString() {
        const std::size_t begin = m_place, second = m_in.find_first_not_of('=', begin + 1);
        if (At() != '[' || second == m_in.npos || m_in[second] != '[') return false;
        m_place = second + 1;
        if (second == begin + 1) {
            ConvertNestedString(begin);
        } else {
            const std::string end = "]" + std::string(second - begin - 1, '=') + "]";
            m_place = std::min(m_in.find(end, m_place), m_in.size() - end.size()) + end.size();
        }
        return true;
    }

    // Handles a string in "[[" and "]]". In Lua 5.0, it may contain other strings in such brackets. Lua 5.1
    // refuses these, so the outer brackets get more "=" than there are anywhere within the string.
    void ConvertNestedString(std::size_t begin) {
        int depth = 1;
        std::size_t longestRow = 0;  // The largest number of "=" in a row.
        bool isNesting = false;
        while (depth > 0) {
            m_place = std::min(m_in.find_first_of("[]=", m_place), m_in.size());
            if (m_place == m_in.size()) return;
            const std::size_t place = m_place;
            const char c = At();
            if (c == '=') {
                SkipWhile([](char next) { return next == '='; });
                longestRow = std::max(longestRow, m_place - place);
            } else if (At(1) != c) {
                ++m_place;
            } else {
                m_place += 2;
                depth += c == '[' ? 1 : -1;
                isNesting |= c == '[';
            }
        }
        if (!isNesting) return;
        const std::string between(longestRow + 1, '=');
        Insert(between, begin + 1);
        Insert(between, m_place - 1);
    }

    void ConvertNumber() {
        const bool isHexadecimal = At() == '0' && (At(1) == 'x' || At(1) == 'X');
        if (isHexadecimal) return SkipWhile(IsWordPart);
        SkipWhile([](char c) { return IsDigit(c) || c == '.'; });
        if (At() == 'e' || At() == 'E') {
            ++m_place;
            if (At() == '+' || At() == '-') ++m_place;
            SkipWhile(IsDigit);
        }
        if (IsWordPart(At())) Insert(" ", m_place);
    }

    // Handles a word. An "in" begins the expressions of a `for` loop, which end at the "do" of this loop. If
    // `m_entersLoops` is set, a call of `kLoopFunction` is written around them. The expressions may contain a
    // function with loops of its own. `m_depth` tells the "do" of such a loop from the one that ends the
    // expressions.
    void ConvertWord() {
        const std::size_t begin = m_place;
        SkipWhile(IsWordPart);
        const std::string_view word = m_in.substr(begin, m_place - begin);
        if (word == "in") {
            m_loops.push_back(m_depth);
            if (m_entersLoops) Insert("(\"\")[\"" + std::string(kLoopFunction) + "\"](nil,", m_place);
        } else if (word == "do" && !m_loops.empty() && m_loops.back() == m_depth) {
            m_loops.pop_back();
            if (m_entersLoops) Insert(")", begin);
        }
        if (word == "function" || word == "if" || word == "do" || word == "repeat") ++m_depth;
        if (word == "end" || word == "until") --m_depth;
    }

    const std::string_view m_in;
    const bool m_entersLoops;
    std::string m_out;
    std::size_t m_place = 0, m_copied = 0;
    int m_depth = 0;           // The number of open blocks.
    std::vector<int> m_loops;  // For each loop whose "do" is still to come, the value of `m_depth`.
};

}  // namespace

std::string ConvertToLua51(std::string_view script, bool entersLoops) {
    return Lua51Converter(script, entersLoops).Convert();
}
