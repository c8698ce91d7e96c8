/*
 * Offers the current name of a skill for editing and requests the new one. `SetSkill` has to be
 * called once the text box exists.
 */
#include "windows/skills/skill_name_change_wnd.h"

#include "session/skills/skill_info.h"
#include "shell/mode_mgr.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

void UISkillNameChangeWnd::OnCreate(int, int) { AddTextBox({.maxLength = 29}); }

void UISkillNameChangeWnd::SetSkill(int skillId) {
    m_skillId = skillId;
    SetCaption(GetSkillName(skillId));
    m_entry->SetText(GetSkillName(skillId));
    // Typing then replaces the old name.
    m_entry->SelectAll();
}

void UISkillNameChangeWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdOk) return UIFrameWnd::OnCommand(command);
    const std::string name = m_entry->GetText();
    // Without a skill or a name nothing is requested, but the window still closes.
    if (m_skillId != -1 && !name.empty()) Ask(kModeRenameSkill, m_skillId, name);
    g_windowMgr.PostDelete(this);
}
