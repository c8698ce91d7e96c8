// What the player reaches by a key: four bars of shortcuts, then the quick slots. The server keeps them.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>

#include "session/revision.h"

struct ShortcutSlot {
    std::uint8_t kind = 0;   // 0 item, 1 skill
    std::uint32_t id = 0;    // 0 in an empty slot
    std::int16_t count = 0;  // of the item, or the level of the skill

    bool operator==(const ShortcutSlot&) const = default;
};

class Shortcuts {
public:
    static constexpr int kSlotsPerBar = 9, kBarSlots = 4 * kSlotsPerBar, kSlots = kBarSlots + 2;

    auto begin() const { return m_slots.begin(); }
    auto end() const { return m_slots.end(); }
    const ShortcutSlot& operator[](int slot) const { return m_slots[slot]; }

    // What the player puts into a slot. No bar holds the same twice, so it leaves its former one there; the
    // server is told of both.
    void Put(const ShortcutSlot& entry, int slot);
    void Set(int slot, const ShortcutSlot& entry);  // as the server or a recording has it
    void ClearBars();
    void ClearQuickSlots();

    std::uint32_t Revision() const { return m_revision; }

private:
    std::array<ShortcutSlot, kSlots> m_slots;
    std::uint32_t m_revision = NextRevision();
};
