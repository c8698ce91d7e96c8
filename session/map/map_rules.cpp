/*
 * Fills a table with the rule numbers of each map type and tells whether a rule is on for the
 * current type. `Load` lets a small reader take one number after another from the file's text and
 * stores them row by row, so only a number's position decides which type and rule it belongs to.
 * `Has` then treats each number except 0 as yes.
 */
#include "session/map/map_rules.h"

#include "core/error_msg.h"
#include "core/file.h"
#include "core/service.h"
#include "core/text_table.h"

namespace {

class NumberReader {
public:
    explicit NumberReader(std::string_view text) : m_text(text) {}

    bool Next(int& value) {
        SkipBlanksAndComments();
        if (m_text.empty()) return false;
        // A word ends only at white space, so a comment is recognised only where a new word would
        // start.
        const std::string_view word = m_text.substr(0, m_text.find_first_of(" \t\r\n"));
        value = TokenToInt(word);
        m_text.remove_prefix(word.size());
        return true;
    }

private:
    void SkipBlanksAndComments() {
        for (;;) {
            if (m_text.starts_with("//")) {
                SkipPast("\n");
            } else if (m_text.starts_with("/*")) {
                SkipPast("*/");
            } else if (!m_text.empty() &&
                       std::string_view(" \t\r\n/").find(m_text[0]) != std::string_view::npos) {
                m_text.remove_prefix(1);
            } else {
                return;
            }
        }
    }
    void SkipPast(std::string_view end) {
        const auto found = m_text.find(end);
        m_text.remove_prefix(found == std::string_view::npos ? m_text.size() : found + end.size());
    }

    std::string_view m_text;
};

}  // namespace

bool MapRules::Has(MapRule rule) const {
    // A type outside the table has no rules, which also keeps the index below in range.
    if (type < 0 || type >= kTypes) return false;
    return table[static_cast<std::size_t>(type)][static_cast<std::size_t>(rule)] != 0;
}

// The file "MapInfoTable.scp" contains one row of numbers for each type of map. Spaces and comments stand
// between the numbers.
void MapRules::Load() {
    CFile file;
    if (!file.Open("MapInfoTable.scp")) {
        // With the Korean service the table keeps its contents after the message. Elsewhere it is
        // zeroed, so no rule applies.
        if (g_serviceType == kKoreanService)
            ErrorMsg("Load MapInfoTable Failed!");
        else
            table = {};
        return;
    }
    NumberReader numbers({reinterpret_cast<const char*>(file.Bytes().data()), file.Bytes().size()});
    for (auto& row : table) {
        for (int& rule : row) {
            if (!numbers.Next(rule)) return;
        }
    }
}
