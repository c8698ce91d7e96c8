// The bars of shortcuts.
#include <algorithm>
#include <span>

#include "session/neighbours.h"
#include "session/session.h"

namespace {

constexpr int kSlotsPerPage = kShortcutsPerPage;
// 4 * 9 = 36 slots in pages. The remaining two of `kShortcutSlots`, 36 and 37, form the extra bar.
constexpr int kBarSlots = 4 * kSlotsPerPage;

// Moves the entry to one of the slots from `first` on: none of these holds it twice.
void MoveEntry(std::span<ShortcutSlot> bar, int first, int count, const ShortcutSlot& entry, int target) {
    const auto store = [&](int slot, const ShortcutSlot& value) {
        bar[static_cast<std::size_t>(slot)] = value;
        GetSessionGame().SaveShortcut(slot);
    };
    // Emptying a slot needs no search for duplicates.
    if (entry.id == 0) {
        store(target, {});
        return;
    }
    for (int slot = first; slot < first + count; ++slot) {
        // Kind, id and count must all match, so the same skill at another level stays where it is.
        if (bar[static_cast<std::size_t>(slot)] == entry) store(slot, {});
    }
    // Written last, since the loop may have just emptied the target. Each changed slot is saved at
    // once.
    store(target, entry);
}

ShortcutSlot MakeEntry(int kind, std::uint32_t id, int count) {
    return {static_cast<std::uint8_t>(kind), id, static_cast<std::int16_t>(count)};
}

}  // namespace

void CSession::ClearShortcuts() { std::fill_n(m_shortcuts.begin(), kBarSlots, ShortcutSlot{}); }

void CSession::ClearShortcuts2() {
    std::fill(m_shortcuts.begin() + kBarSlots, m_shortcuts.end(), ShortcutSlot{});
}

// `slot` counts through all four pages, from 0 to 35, but duplicates are removed on the current
// page only.
void CSession::SetShortcutBarEntry(int kind, std::uint32_t id, int count, int slot) {
    if (slot < 0 || slot >= kBarSlots) return;
    const int page = std::clamp(m_shortcutPage, 0, 3);
    MoveEntry(m_shortcuts, page * kSlotsPerPage, kSlotsPerPage, MakeEntry(kind, id, count), slot);
}

// `slot` counts from the start of the extra bar: 1 means slot 37 of `m_shortcuts`.
void CSession::SetExtraShortcutBarEntry(int kind, std::uint32_t id, int count, int slot) {
    if (slot < 0 || slot >= kShortcutSlots - kBarSlots) return;
    MoveEntry(m_shortcuts, kBarSlots, kShortcutSlots - kBarSlots, MakeEntry(kind, id, count),
              kBarSlots + slot);
}
