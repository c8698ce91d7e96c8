/*
 * Copies the shortcut bars and the chosen skill levels between the session and the user's
 * settings. Shortcuts are stored under a key for the server, and levels under a key that also
 * contains the character's id. Both keys are built from the session, so the server and the
 * character have to be set before loading, and must still be the same when saving.
 */
#include "ui/saved_slots.h"

#include "core/service.h"
#include "platform/settings.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "session/skills/saved_shortcuts.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_owner.h"
#include "session/tables/skill_range.h"
#include "shell/client_info.h"

namespace {

std::string ServerKey(const char* subject) {
    return g_clientInfo.registryKey + "\\" + subject + "\\" + g_session.m_serverName;
}

// Each character has learned skills of its own, and may get another name.
std::string UseLevelKey() {
    return ServerKey("SkillUseLevelInfo") + "\\" + std::to_string(g_session.m_charId);
}

std::string SlotName(const char* prefix, int slot) {
    // The three numbers follow each other without separators: slot 3, service type 0 and server
    // number 12 give "SITEM3012".
    return FormatText(prefix + std::string("%d%d%d"), slot, g_serviceType, g_session.m_serverNumber);
}

// Both ends of a range belong to it. Levels of skills outside these ranges are neither loaded nor
// saved.
constexpr SkillRange kSkills[] = {{1, kLastPlayerSkill}, {8000, 8044}, {8200, 8442}, {10000, 10015}};

void LoadShortcuts() {
    const auto& settings = platform::UserSettings();
    const std::string key = ServerKey("ShortcutItem");
    // Without this, slots that have no saved name would keep the shortcuts from before.
    g_session.m_savedShortcuts = {};
    for (int slot = 0; slot < SavedShortcuts::kSlots; ++slot) {
        const auto name = settings.Text(key, SlotName("SITEM", slot));
        const auto level = settings.Number(key, SlotName("S_SKILL_USE_LEVEL", slot));
        if (name) g_session.m_savedShortcuts.Set(*name, static_cast<int>(level.value_or(0)), slot);
    }
}

void SaveShortcuts() {
    auto& settings = platform::UserSettings();
    const std::string key = ServerKey("ShortcutItem");
    for (int slot = 0; slot < SavedShortcuts::kSlots; ++slot) {
        const SavedShortcut& saved = g_session.m_savedShortcuts[slot];
        settings.SetText(key, SlotName("SITEM", slot), saved.name);
        settings.SetNumber(key, SlotName("S_SKILL_USE_LEVEL", slot), saved.level);
    }
}

void LoadUseLevels() {
    auto& levels = g_session.m_skillBook.useLevels;
    levels.Reset(levels.Size(), 0);
    const auto& settings = platform::UserSettings();
    const std::string key = UseLevelKey();
    for (const auto& [first, last] : kSkills) {
        for (int id = first; id <= last; ++id)
            if (const auto level = settings.Number(key, std::to_string(id)))
                levels.Set(id, static_cast<int>(*level));
    }
}

void SaveUseLevels() {
    auto& settings = platform::UserSettings();
    const std::string key = UseLevelKey();
    // Only levels above 0 are written below. If the old entries stayed, a level that went from 5
    // back to 0 would be 5 again at the next load.
    settings.RemoveKey(key);
    for (const auto& [first, last] : kSkills) {
        for (int id = first; id <= last; ++id) {
            const int level = g_session.m_skillBook.useLevels[id];
            if (level > 0) settings.SetNumber(key, std::to_string(id), level);
        }
    }
}

}  // namespace

void LoadSavedSlots() {
    LoadUseLevels();
    LoadShortcuts();
}

void SaveSlots() {
    SaveShortcuts();
    SaveUseLevels();
}
