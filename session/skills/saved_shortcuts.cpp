/*
 * Keeps the stored shortcuts of each bar free of repeated entries by emptying a matching slot
 * before a new entry is written. A slot number out of range is ignored when writing and reads as
 * an empty shortcut.
 */
#include "session/skills/saved_shortcuts.h"

#include <algorithm>

namespace {

bool IsValidSlot(int slot) { return slot >= 0 && slot < SavedShortcuts::kSlots; }

}  // namespace

const SavedShortcut& SavedShortcuts::operator[](int slot) const {
    static const SavedShortcut none;
    return IsValidSlot(slot) ? m_slots[slot] : none;
}

std::span<SavedShortcut> SavedShortcuts::GetBarOf(int slot) {
    constexpr int kSize = Shortcuts::kSlotsPerBar;
    // The division rounds down to the start of the bar: slot 13 gives 9, so the span covers slots
    // 9 to 17.
    return std::span(m_slots).subspan(slot / kSize * kSize, kSize);
}

void SavedShortcuts::Set(std::string_view name, int level, int slot) {
    if (!IsValidSlot(slot)) return;
    const SavedShortcut wanted = name.empty() ? SavedShortcut() : SavedShortcut{std::string(name), level};
    // This compares name and level together, while `SetName` compares names alone and leaves the
    // levels as they are.
    std::ranges::replace(GetBarOf(slot), wanted, SavedShortcut());
    m_slots[slot] = wanted;
}

void SavedShortcuts::SetName(std::string_view name, int slot) {
    if (!IsValidSlot(slot)) return;
    for (SavedShortcut& saved : GetBarOf(slot))
        if (saved.name == name) saved.name = SavedShortcut::kNone;
    m_slots[slot].name = name.empty() ? SavedShortcut::kNone : name;
}

void SavedShortcuts::SetLevel(int level, int slot) {
    if (IsValidSlot(slot)) m_slots[slot].level = level;
}

void SavedShortcuts::ClearFirstBarNames() {
    for (SavedShortcut& saved : GetBarOf(0)) saved.name = SavedShortcut::kNone;
}

void SavedShortcuts::ClearLevels() {
    for (SavedShortcut& saved : m_slots) saved.level = 0;
}
