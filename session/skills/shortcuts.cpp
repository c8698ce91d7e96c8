/*
 * Changes the shortcut slots in memory, and on the server if the player made the change. Every
 * write goes through `Set`, which renews the revision.
 */
#include "session/skills/shortcuts.h"

#include "session/higher_layers.h"

void Shortcuts::SetAndSave(const ShortcutSlot& entry, int slot) {
    if (slot < 0 || slot >= kSlots) return;
    const int first = slot / kSlotsPerBar * kSlotsPerBar;
    // The second limit matters for the quick slots: their group starts at 36 but ends at 37.
    for (int other = first; other < first + kSlotsPerBar && other < kSlots; ++other) {
        if (entry.id == 0 || (*this)[other] != entry) continue;
        Set(other, {});
        GetSessionGame().SaveShortcut(other);
    }
    Set(slot, entry);
    GetSessionGame().SaveShortcut(slot);
}

void Shortcuts::Set(int slot, const ShortcutSlot& entry) {
    if (slot < 0 || slot >= kSlots) return;
    m_slots[slot] = entry;
    m_revision = NextRevision();
}

void Shortcuts::ClearBars() {
    for (int slot = 0; slot < kBarSlots; ++slot) Set(slot, {});
}

void Shortcuts::ClearQuickSlots() {
    for (int slot = kBarSlots; slot < kSlots; ++slot) Set(slot, {});
}
