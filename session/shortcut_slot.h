// An entry of the shortcut bars, and what the settings keep of it.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>

struct ShortcutSlot {
    std::uint8_t kind = 0;   // 0 item, 1 skill
    std::uint32_t id = 0;    // 0 in an empty slot
    std::int16_t count = 0;  // of the item, or the level of the skill

    bool operator==(const ShortcutSlot&) const = default;
};

inline constexpr int kShortcutSlots = 38;
inline constexpr std::size_t kShortcutsPerPage = 9;
inline constexpr const char* kNoShortcut = "nothing";

struct SavedShortcut {
    std::string name = kNoShortcut;
    int level = 0;

    bool operator==(const SavedShortcut&) const = default;
};
