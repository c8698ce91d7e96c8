// Text boxes that handle Enter or the up and down keys in their own way.
#include <algorithm>

#include "platform/window.h"
#include "ui/controls/edit_ctrl.h"

bool UIEditCtrlVarId::OnKey(int key) {
    if (key != platform::kKeyEnter) return UIEditCtrl::OnKey(key);
    SendCommandToParent(Id());
    return true;
}

void UIEditCtrlVarId::OnKillFocus() {
    UIEditCtrl::OnKillFocus();
    SendCommandToParent(Id());
}

// --- UIChatEditCtrl

void UIChatEditCtrl::AddHistory() {
    // An empty box adds nothing to the history, but the lines below still leave the browsing of
    // old lines.
    if (GetTextLength() > 0) m_history.push_back(GetText());
    // A call adds at most one line, so dropping the oldest one is enough to keep the limit.
    if (m_history.size() > kHistoryLines) m_history.pop_front();
    m_historyIndex = -1;
    SetText({});
}

bool UIChatEditCtrl::OnKey(int key) {
    if (key != platform::kKeyUp && key != platform::kKeyDown) return UIEditCtrl::OnKey(key);
    const int count = static_cast<int>(m_history.size());
    if (count == 0) return false;
    // While nothing is browsed, the index starts behind the newest line. With 3 lines, Up goes
    // from 3 to 2, the newest. Down from there returns to 3, which empties the box.
    if (m_historyIndex < 0) m_historyIndex = count;
    m_historyIndex = std::clamp(m_historyIndex + (key == platform::kKeyUp ? -1 : 1), 0, count);
    // After the newest line comes an empty one.
    SetText(m_historyIndex == count ? std::string() : m_history[m_historyIndex]);
    if (m_historyIndex == count) m_historyIndex = -1;
    return true;
}

// --- UIWhisperEditCtrl

int UIWhisperEditCtrl::GetNameIndex() const {
    // If the search finds nothing, it ends at `m_names.end()`, so the result is the number of
    // names. `AddName` refuses empty names, so an empty choice ends there too.
    return static_cast<int>(std::ranges::find(m_names, m_chosen) - m_names.begin());
}

void UIWhisperEditCtrl::SelectName(const std::string& name) {
    m_chosen = name;
    SetText(name);
}

void UIWhisperEditCtrl::AddName(const std::string& name) {
    if (!name.empty() && std::ranges::find(m_names, name) == m_names.end()) m_names.push_back(name);
}

bool UIWhisperEditCtrl::OnKey(int key) {
    if (key != platform::kKeyUp && key != platform::kKeyDown) return UIEditCtrl::OnKey(key);
    if (m_names.empty()) return false;
    const int count = static_cast<int>(m_names.size()), places = count + 1;  // The last one is an empty name.
    // Adding `places - 1` is a step back that never makes the dividend negative. With 3 names
    // there are 4 places: from the empty place 3, Up gives (3 + 3) % 4 = 2 and Down gives 0.
    const int place = (GetNameIndex() + (key == platform::kKeyUp ? places - 1 : 1)) % places;
    SelectName(place == count ? std::string() : m_names[place]);
    return true;
}
