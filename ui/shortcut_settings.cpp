/*
 * Reads the shortcut bars and the chosen skill levels from the user's settings into the session,
 * and writes them back. The names of keys and values depend on the session's server and character,
 * so a call made before these are set, or after they have changed, uses other entries. Characters
 * on the same server share the shortcuts, but not the levels.
 */
#include "ui/shortcut_settings.h"

#include "core/service.h"
#include "platform/settings.h"
#include "render/texts/format_text.h"
#include "session/session.h"
#include "session/skills/saved_shortcuts.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_owner.h"
#include "session/tables/skill_range.h"
#include "shell/client_info.h"

namespace {

std::string GetServerKey(const char* subject) {
    return g_clientInfo.registryKey + "\\" + subject + "\\" + g_session.m_serverName;
}

// The key contains the character's id, because each character has its own skills, and its name may change.
std::string GetUseLevelKey() {
    return GetServerKey("SkillUseLevelInfo") + "\\" + std::to_string(g_session.m_charId);
}

std::string GetSlotSettingName(const char* prefix, int slot) {
    // Slot 12 with service type 1 and server number 4 gives "SITEM1214". Entries are found by this
    // exact text, here and in ui/saved_slots.cpp, so another format would lose what players have
    // saved.
    return FormatText(prefix + std::string("%d%d%d"), slot, g_serviceType, g_session.m_serverNumber);
}

// The ranges include their last id. Loading and saving both go through this table, so a new skill
// needs a place in it to keep its level.
constexpr SkillRange kSkills[] = {{1, kLastPlayerSkill}, {8000, 8044}, {8200, 8442}, {10000, 10015}};

void LoadShortcuts() {
    const auto& settings = platform::UserSettings();
    const std::string key = GetServerKey("ShortcutItem");
    g_session.m_savedShortcuts = {};
    for (int slot = 0; slot < SavedShortcuts::kSlots; ++slot) {
        const auto name = settings.GetText(key, GetSlotSettingName("SITEM", slot));
        const auto level = settings.GetNumber(key, GetSlotSettingName("S_SKILL_USE_LEVEL", slot));
        // The name decides whether a slot is filled. If only the level is missing, it counts as 0.
        if (name) g_session.m_savedShortcuts.Set(*name, static_cast<int>(level.value_or(0)), slot);
    }
}

void SaveShortcuts() {
    auto& settings = platform::UserSettings();
    const std::string key = GetServerKey("ShortcutItem");
    for (int slot = 0; slot < SavedShortcuts::kSlots; ++slot) {
        const SavedShortcut& saved = g_session.m_savedShortcuts[slot];
        settings.SetText(key, GetSlotSettingName("SITEM", slot), saved.name);
        settings.SetNumber(key, GetSlotSettingName("S_SKILL_USE_LEVEL", slot), saved.level);
    }
}

void LoadUseLevels() {
    auto& levels = g_session.m_skillBook.useLevels;
    // Keeps the size but sets the levels to 0, because skills without an entry are skipped below.
    levels.Reset(levels.Size(), 0);
    const auto& settings = platform::UserSettings();
    const std::string key = GetUseLevelKey();
    for (const auto& [first, last] : kSkills) {
        for (int id = first; id <= last; ++id)
            if (const auto level = settings.GetNumber(key, std::to_string(id)))
                levels.Set(id, static_cast<int>(*level));
    }
}

void SaveUseLevels() {
    auto& settings = platform::UserSettings();
    const std::string key = GetUseLevelKey();
    // Levels of 0 aren't written, so their old entries have to go, or the next load would bring
    // them back.
    settings.RemoveKey(key);
    for (const auto& [first, last] : kSkills) {
        for (int id = first; id <= last; ++id) {
            const int level = g_session.m_skillBook.useLevels[id];
            if (level > 0) settings.SetNumber(key, std::to_string(id), level);
        }
    }
}

}  // namespace

void LoadShortcutSettings() {
    LoadUseLevels();
    LoadShortcuts();
}

void SaveShortcutSettings() {
    SaveShortcuts();
    SaveUseLevels();
}
