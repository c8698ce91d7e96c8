// Reads "MapInfoTable.scp": the rules of each map type, row after row, as numbers between blanks and
// comments.
#include "core/error_msg.h"
#include "core/file.h"
#include "core/text_table.h"
#include "session/session.h"
#include "session/session_tables.h"

namespace {

class Numbers {
public:
    explicit Numbers(std::string_view text) : m_text(text) {}

    bool Next(int& value) {
        SkipBlanksAndComments();
        if (m_text.empty()) return false;
        const std::string_view word = m_text.substr(0, m_text.find_first_of(" \t\r\n"));
        value = TokenToInt(word);
        m_text.remove_prefix(word.size());
        return true;
    }

private:
    // Loops because blanks and comments can follow each other in any order. Comments are tested
    // first, since a single slash is skipped like a blank.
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
        // A comment that is never closed takes the rest of the text with it, so `Next` then finds
        // no more numbers.
        m_text.remove_prefix(found == std::string_view::npos ? m_text.size() : found + end.size());
    }

    std::string_view m_text;
};

}  // namespace

void CSession::LoadMapInfoTable() {
    CFile file;
    if (!file.Open("MapInfoTable.scp")) {
        if (IsDefaultService()) {
            ErrorMsg("Load MapInfoTable Failed!");
        } else {
            m_tables.m_mapRuleTable = {};
        }
        return;
    }
    Numbers numbers({reinterpret_cast<const char*>(file.Bytes().data()), file.Bytes().size()});
    for (auto& row : m_tables.m_mapRuleTable) {
        for (int& rule : row) {
            // If the file has too few numbers, the remaining cells keep what they held before.
            if (!numbers.Next(rule)) return;
        }
    }
}
