// The shortcut bars as the settings store them: for each slot a name, and the level of its skill. No bar
// contains the same entry twice.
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

    const SavedShortcut& operator[](int slot) const;  // Returns an empty shortcut if there is no such slot.
    void Set(std::string_view name, int level, int slot);
    void SetName(std::string_view name, int slot);
    void SetLevel(int level, int slot);
    void ClearFirstBarNames();
    void ClearLevels();

private:
    std::span<SavedShortcut> GetBarOf(int slot);

    std::array<SavedShortcut, kSlots> m_slots;
};
