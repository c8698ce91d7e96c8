/*
 * Reads a script line by line: the first token selects the statement, and the others are its
 * values. The order of lines matters, because an "#action" belongs to the last "#rsxname" before
 * it. An unknown keyword is reported, but loading goes on.
 */
#include "core/rma_res.h"

#include <cstdlib>
#include <sstream>

#include "core/error_msg.h"
#include "core/file.h"
#include "core/tokenizer.h"

namespace {

// Limits the numbers of actions, because a single large one would decide how much memory m_actions
// takes.
constexpr int kMaxActions = 65536;

// Text that isn't a number gives 0.
int Int(const std::string& token) { return std::atoi(token.c_str()); }
float Float(const std::string& token) { return static_cast<float>(std::atof(token.c_str())); }

}  // namespace

bool CRmaRes::Load(const char* path) {
    Reset();
    CFile file;
    file.Open(path);
    const auto bytes = file.Bytes();
    std::istringstream text(std::string(bytes.begin(), bytes.end()));
    CTokenizer line;
    while (line.ReadLine(text)) {
        if (line.Size() > 0 && !line[0].empty()) ReadStatement(line);
    }
    return true;
}

void CRmaRes::Reset() {
    m_actions.clear();
    m_rsxNames.clear();
}

void CRmaRes::ReadStatement(const CTokenizer& line) {
    const std::string& keyword = line[0];
    if (keyword == "#rsxname") {
        m_rsxNames.push_back(line[1]);
    } else if (keyword == "#action") {
        ReadAction(line);
    } else if (keyword == "#interiorzoom") {
        m_interiorZoom = Float(line[1]);
    } else if (keyword == "#interioroffsetx") {
        m_interiorOffsetX = Int(line[1]);
    } else if (keyword == "#interioroffsety") {
        m_interiorOffsetY = Int(line[1]);
    } else if (keyword == "#interiorframes") {
        m_interiorFrames[0] = Int(line[1]);
        m_interiorFrames[1] = Int(line[2]);
    } else if (keyword == "#shadowzoom") {
        m_shadowZoom = Float(line[1]);
    } else {
        ErrorMsg("Syntax Error in Rma");
    }
}

void CRmaRes::ReadAction(const CTokenizer& line) {
    const int number = Int(line[1]);
    if (number < 0 || number >= kMaxActions) return;
    // Actions may come in any order. Number 7 in an empty list creates eight entries, and the
    // skipped ones stay undefined.
    if (number >= static_cast<int>(m_actions.size())) m_actions.resize(number + 1);
    RmaAction& action = m_actions[number];
    // The action was defined before. After the message, the new values replace the old ones.
    if (action.first != -1) ErrorMsg("중복되는 액션이 있음");
    // The file has `third` before the others: "#action 7 4 10 20" sets third to 4, first to 10 and
    // second to 20.
    action.third = Int(line[2]);
    action.first = Int(line[3]);
    action.second = Int(line[4]);
    if (line.Size() > 5) action.extra.clear();
    for (int i = 5; i < line.Size(); ++i) action.extra.push_back(Int(line[i]));
    action.model = static_cast<int>(m_rsxNames.size()) - 1;
}
