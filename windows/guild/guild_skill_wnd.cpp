/*
 * Shows the guild's skills from the session's skill book in a list, and lets the player use,
 * describe or raise them. `OnProcess` watches the skills and the points and calls `Refresh`, which
 * rebuilds the rows. Clicks come back through `OnCommand`, which sends requests with `Ask` and
 * doesn't change a skill's level itself.
 */
#include "windows/guild/guild_skill_wnd.h"

#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/guild/guild.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/mode_mgr.h"
#include "ui/menu_window.h"
#include "ui/mode_messages.h"
#include "windows/skills/skill_describe_wnd.h"
#include "windows/skills/skill_rows.h"

namespace {

constexpr int kLeft = 40, kTop = 41, kRows = 7;

}  // namespace

void UIGuildSkillWnd::OnCreate(int width, int height) {
    UIGuildWnd::OnCreate(width, height);
    RequestGuildInfo();
    RequestPage(kSkills);
    m_rows = NewChild<UISkillRows>(kLeft, kTop, width - kLeft - 2, kRows * UISkillRows::kRowHeight);
    m_rows->EnableSelectOnClick();
    AddBarButton(kIdOk, width - 46, "btn_use");
    AddBarButton(kIdClose, width - 92, "btn_close");
    Refresh();
}

void UIGuildSkillWnd::OnProcess() {
    UIGuildWnd::OnProcess();
    // The base class only watches the revision of `g_guild`. The skills and the points are kept
    // elsewhere and need their own check.
    if (m_shownSkills.UpdateIfChanged(g_session.m_skillBook.guild.Revision(),
                                      g_session.m_status.guildSkillPoints))
        Refresh();
}

// Shows the skills that the guild has learned or can learn now.
void UIGuildSkillWnd::Refresh() {
    const bool mayRaise = g_guild->isMaster && g_session.m_status.guildSkillPoints > 0;
    std::vector<UISkillRows::Row> rows;
    for (const SkillInfo& skill : g_session.m_skillBook.guild) {
        // A skill at level 0 stays in the list if it can be learned now.
        if (!skill.isUpgradable && skill.level == 0) continue;
        rows.push_back({.skill = skill, .mayRaise = mayRaise && skill.isUpgradable});
    }
    m_rows->SetRows(std::move(rows));
    InvalidateAll();
}

void UIGuildSkillWnd::OnDraw() {
    UIGuildWnd::OnDraw();
    DrawString(m_width - 100, m_height - 20,
               FormatText("SkillPoint : %d", g_session.m_status.guildSkillPoints));
}

// Scrolls the list wherever the cursor is on the page.
void UIGuildSkillWnd::OnWheel(int delta) { m_rows->OnWheel(delta); }

void UIGuildSkillWnd::OnMenuRequested(int skillId) { ShowMenu(*this, {{MsgStr(kTextViewSkill)}}, skillId); }

// The menu has a single entry, so the command's number isn't needed.
void UIGuildSkillWnd::OnMenu(int, int skillId) { UISkillDescribeWnd::Open(skillId); }

void UIGuildSkillWnd::UseSelectedSkill() {
    const SkillInfo* const chosen = m_rows->GetSelected();
    // The list also contains skills that aren't learned yet. They can be selected but not used.
    if (chosen == nullptr || chosen->level == 0) return;
    const SkillInfo skill = *chosen;  // Copy the skill, because the rows may change while `Ask` runs.
    Ask(kModeUseSkill, skill, GetUseLevel(skill), false);
}

void UIGuildSkillWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) return UseSelectedSkill();
    if (command.id != UISkillRows::kIdRaise) return UIGuildWnd::OnCommand(command);
    SkillBook& book = g_session.m_skillBook;
    const int points = g_session.m_status.guildSkillPoints;
    // While an earlier raise is still waiting, further clicks send nothing.
    if (points <= 0 || book.guildRaise.IsWaiting(book.guild, points)) return;
    // `Begin` comes before `Ask`, so that it gets the skills and the points as they were before
    // the request.
    book.guildRaise.Begin(book.guild, points);
    Ask(kModeRaiseSkill, command.value);
}
