// The shortcut bars and the chosen levels of skills, kept in the settings for each character server.
#include "core/service.h"
#include "platform/settings.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kSavedSlots = 4 * static_cast<int>(kShortcutsPerPage);

std::string ServerKey(const char* subject) {
    return g_clientInfo.registryKey + "\\" + subject + "\\" + g_session.m_serverName;
}

std::string SlotName(const char* prefix, int slot) {
    return FormatText(prefix + std::string("%d%d%d"), slot, g_serviceType, g_session.m_serverNumber);
}

struct SkillRange {
    int first, last;
    int (CSession::*get)(int) const;
    void (CSession::*set)(int, int);
};
// clang-format off
constexpr SkillRange kSkillRanges[] = {
    {1,     kSkillIds - 1, &CSession::GetSkillLevel,      &CSession::SetSkillLevel},
    {8000,  8044,          &CSession::GetHomunSkillLevel, &CSession::SetHomunSkillLevel},
    {8200,  8442,          &CSession::GetMerSkillLevel,   &CSession::SetMerSkillLevel},
    {10000, 10015,         &CSession::GetSkillLevel,      &CSession::SetSkillLevel},
};
// clang-format on

}  // namespace

void UIWindowMgr::LoadShortcutItems() {
    const auto& settings = platform::UserSettings();
    const std::string key = ServerKey("ShortcutItem");
    const int page = g_session.m_shortcutPage;
    for (int slot = 0; slot < kSavedSlots; ++slot) {
        // A name is stored once a page, so each slot is written on its own page.
        g_session.m_shortcutPage = slot / static_cast<int>(kShortcutsPerPage);
        const auto name = settings.Text(key, SlotName("SITEM", slot));
        const auto level = settings.Number(key, SlotName("S_SKILL_USE_LEVEL", slot));
        if (name) g_session.SetShortcut(*name, static_cast<int>(level.value_or(0)), slot);
    }
    g_session.m_shortcutPage = page;
}

void UIWindowMgr::SaveShortcutItems() {
    auto& settings = platform::UserSettings();
    const std::string key = ServerKey("ShortcutItem");
    for (int slot = 0; slot < kSavedSlots; ++slot) {
        settings.SetText(key, SlotName("SITEM", slot), g_session.GetShortcutName(slot));
        settings.SetNumber(key, SlotName("S_SKILL_USE_LEVEL", slot),
                           static_cast<std::uint32_t>(g_session.GetShortcutLevel(slot)));
    }
}

void UIWindowMgr::LoadSkillUseLevels() {
    g_session.ClearSkillLevels();
    const auto& settings = platform::UserSettings();
    const std::string key = ServerKey("SkillUseLevelInfo");
    for (const SkillRange& range : kSkillRanges) {
        for (int id = range.first; id <= range.last; ++id) {
            if (const auto level = settings.Number(key, std::to_string(id)))
                (g_session.*range.set)(id, static_cast<int>(*level));
        }
    }
}

void UIWindowMgr::SaveSkillUseLevels() {
    auto& settings = platform::UserSettings();
    const std::string key = ServerKey("SkillUseLevelInfo");
    settings.RemoveKey(key);
    for (const SkillRange& range : kSkillRanges) {
        for (int id = range.first; id <= range.last; ++id) {
            const int level = (g_session.*range.get)(id);
            if (level > 0) settings.SetNumber(key, std::to_string(id), static_cast<std::uint32_t>(level));
        }
    }
}
