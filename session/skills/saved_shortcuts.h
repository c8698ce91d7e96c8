// What the settings keep of the shortcut bars: for each slot a name, and the level of its skill. No bar holds
// the same twice.
#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "session/skills/shortcuts.h"

struct SavedShortcut {
    static constexpr const char* kNone = "nothing";

    std::string name = kNone;
    int level = 0;

    bool operator==(const SavedShortcut&) const = default;
};

class SavedShortcuts {
public:
    static constexpr int kSlots = Shortcuts::kBarSlots;

    const SavedShortcut& operator[](int slot) const;  // an empty one where there is no slot
    void Set(std::string_view name, int level, int slot);
    void SetName(std::string_view name, int slot);
    void SetLevel(int level, int slot);
    void ClearNames();  // of the first bar
    void ClearLevels();

private:
    std::span<SavedShortcut> BarOf(int slot);

    std::array<SavedShortcut, kSlots> m_slots;
};
