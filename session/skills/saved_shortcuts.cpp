#include "session/skills/saved_shortcuts.h"

#include <algorithm>

namespace {

bool IsSlot(int slot) { return slot >= 0 && slot < SavedShortcuts::kSlots; }

}  // namespace

const SavedShortcut& SavedShortcuts::operator[](int slot) const {
    static const SavedShortcut none;
    return IsSlot(slot) ? m_slots[slot] : none;
}

std::span<SavedShortcut> SavedShortcuts::BarOf(int slot) {
    constexpr int kSize = Shortcuts::kSlotsPerBar;
    return std::span(m_slots).subspan(slot / kSize * kSize, kSize);
}

void SavedShortcuts::Set(std::string_view name, int level, int slot) {
    if (!IsSlot(slot)) return;
    const SavedShortcut wanted = name.empty() ? SavedShortcut() : SavedShortcut{std::string(name), level};
    std::ranges::replace(BarOf(slot), wanted, SavedShortcut());
    m_slots[slot] = wanted;
}

void SavedShortcuts::SetName(std::string_view name, int slot) {
    if (!IsSlot(slot)) return;
    for (SavedShortcut& saved : BarOf(slot))
        if (saved.name == name) saved.name = SavedShortcut::kNone;
    m_slots[slot].name = name.empty() ? SavedShortcut::kNone : name;
}

void SavedShortcuts::SetLevel(int level, int slot) {
    if (IsSlot(slot)) m_slots[slot].level = level;
}

void SavedShortcuts::ClearNames() {
    for (SavedShortcut& saved : BarOf(0)) saved.name = SavedShortcut::kNone;
}

void SavedShortcuts::ClearLevels() {
    for (SavedShortcut& saved : m_slots) saved.level = 0;
}
