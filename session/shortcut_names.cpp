// The names and skill levels that the settings keep for the shortcut slots: four pages of nine.
#include <algorithm>

#include "session/session.h"

void CSession::ResetShortcutNames() {
    std::fill_n(m_savedShortcuts.begin(), kShortcutsPerPage, SavedShortcut{});
}

// On its page, a name stands in one slot only.
void CSession::SetShortcutName(std::string_view name, int slot) {
    if (!IsSavedSlot(slot)) return;
    for (SavedShortcut& saved : SavedPage()) {
        // Only the name goes; the level of that slot stays.
        if (saved.name == name) saved.name = kNoShortcut;
    }
    // Comes after the loop, because the slot itself may have held the name and just lost it. An
    // empty name is stored as `kNoShortcut`.
    m_savedShortcuts[static_cast<std::size_t>(slot)].name = name.empty() ? kNoShortcut : name;
}

void CSession::SetShortcut(std::string_view name, int level, int slot) {
    if (!IsSavedSlot(slot)) return;
    // An empty name drops the level too, so the slot becomes equal to a fresh one.
    const SavedShortcut wanted = name.empty() ? SavedShortcut{} : SavedShortcut{std::string(name), level};
    // Compares name and level together: the same skill at another level keeps its slot on the
    // page.
    std::ranges::replace(SavedPage(), wanted, SavedShortcut{});
    m_savedShortcuts[static_cast<std::size_t>(slot)] = wanted;
}

const std::string& CSession::GetShortcutName(int slot) const {
    // Static, because the function returns a reference, which must outlive the call when the slot
    // is out of range.
    static const std::string none = kNoShortcut;
    return IsSavedSlot(slot) ? m_savedShortcuts[static_cast<std::size_t>(slot)].name : none;
}

void CSession::SetShortcutLevel(int level, int slot) {
    if (IsSavedSlot(slot)) m_savedShortcuts[static_cast<std::size_t>(slot)].level = level;
}

int CSession::GetShortcutLevel(int slot) const {
    return IsSavedSlot(slot) ? m_savedShortcuts[static_cast<std::size_t>(slot)].level : 0;
}

void CSession::ClearShortcutLevels() {
    for (SavedShortcut& saved : m_savedShortcuts) saved.level = 0;
}

bool CSession::IsSavedSlot(int slot) const { return slot >= 0 && slot < std::ssize(m_savedShortcuts); }

std::span<SavedShortcut> CSession::SavedPage() {
    // Keeps the span inside the four pages: page 3 covers slots 27 to 35.
    const int page = std::clamp(m_shortcutPage, 0, 3);
    return std::span(m_savedShortcuts)
        .subspan(static_cast<std::size_t>(page) * kShortcutsPerPage, kShortcutsPerPage);
}
