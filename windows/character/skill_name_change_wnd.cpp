/*
 * Lets the player type a new name for one skill and asks the game mode to rename it. `OnCreate`
 * has to run before `SetSkill`, because `SetName` writes into the edit box that `OnCreate` makes.
 */
#include "windows/character/skill_name_change_wnd.h"

#include "session/skill_info.h"
#include "shell/mode_mgr.h"
#include "ui/button.h"
#include "ui/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

void UISkillNameChangeWnd::OnCreate(int width, int height) {
    constexpr int kMaxLength = 29;
    m_nameEdit = NewChild<UIEditCtrl>(15, 22, width - 77, 16);
    m_nameEdit->SetMaxLength(kMaxLength);
    m_nameEdit->SetBackColor(232, 232, 232);
    AddBitmapButton(this, kIdOk, width - 55, height - 32, "유저인터페이스\\btn_ok");
    m_okId = kIdOk;
    SetName({});
}

void UISkillNameChangeWnd::SetSkill(int skillId) {
    m_skillId = skillId;
    SetName(GetSkillName(skillId));
}

void UISkillNameChangeWnd::SetName(const std::string& name) {
    m_skillName = name;
    m_nameEdit->SetText(name);
    m_nameEdit->SelectAll();
    g_windowMgr.SetFocusEdit(m_nameEdit);
    Invalidate();
}

void UISkillNameChangeWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdOk) return UIFrameWnd::OnCommand(command);
    const std::string name = m_nameEdit->GetText();
    // Without a skill from `SetSkill`, or with an empty box, no request is sent. The window closes
    // all the same.
    if (m_skillId != -1 && !name.empty()) Ask(kModeRenameSkill, m_skillId, name);
    g_windowMgr.PostDelete(this);
}

void UISkillNameChangeWnd::OnDraw() {
    DrawSysBox();
    DrawString(15, 6, m_skillName);
}
