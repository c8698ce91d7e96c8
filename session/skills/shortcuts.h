// The items and skills that the player uses by keys: four bars of nine shortcuts, then two quick slots, which
// have a window of their own. The server saves them.
#pragma once

#include <array>
#include <cstdint>

#include "session/revision.h"

struct ShortcutSlot {
    std::uint8_t kind = 0;   // 0 is an item, 1 a skill.
    std::uint32_t id = 0;    // 0 in an empty slot.
    std::int16_t count = 0;  // The number of pieces, or the level of the skill.

    bool operator==(const ShortcutSlot&) const = default;
};

class Shortcuts {
public:
    static constexpr int kSlotsPerBar = 9, kBarSlots = 4 * kSlotsPerBar, kSlots = kBarSlots + 2;

    auto begin() const { return m_slots.begin(); }
    auto end() const { return m_slots.end(); }
    const ShortcutSlot& operator[](int slot) const { return m_slots[slot]; }

    // Call this when the player puts something into a slot. If the same entry is already in this bar, its old
    // slot is cleared. Saves the changed slots on the server.
    void SetAndSave(const ShortcutSlot& entry, int slot);
    // Call this for slots from the server or from a recording. Doesn't save them.
    void Set(int slot, const ShortcutSlot& entry);
    void ClearBars();
    void ClearQuickSlots();

    std::uint32_t Revision() const { return m_revision; }

private:
    std::array<ShortcutSlot, kSlots> m_slots;
    std::uint32_t m_revision = NextRevision();
};
