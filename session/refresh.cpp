// Tells the windows that what they show has changed.
#include "session/neighbours.h"
#include "session/session.h"

namespace {

// The shortcuts hold skills of the player and of his companions.
void RefreshSkillsIn(SessionWindow list) {
    for (const auto window : {list, SessionWindow::Shortcut, SessionWindow::QuickSlot})
        GetSessionWindows().Refresh(window);
}

}  // namespace

void CSession::RefreshQuestWindow() { GetSessionWindows().Refresh(SessionWindow::Quest); }

void CSession::RefreshQuestDetailWindow() { GetSessionWindows().Refresh(SessionWindow::QuestDetail); }

void CSession::RefreshSkillWindows() { RefreshSkillsIn(SessionWindow::SkillList); }

void CSession::RefreshHomunSkillWindows() { RefreshSkillsIn(SessionWindow::HomunSkillList); }

void CSession::RefreshMerSkillWindows() { RefreshSkillsIn(SessionWindow::MerSkillList); }

void CSession::RefreshHomunInfoWindow() {
    if (GetSessionGame().IsInGame()) GetSessionWindows().Redraw(SessionWindow::HomunInfo);
}

void CSession::RefreshMerInfoWindow() {
    if (GetSessionGame().IsInGame()) GetSessionWindows().Redraw(SessionWindow::MerInfo);
}

void CSession::RefreshBasicInfo() {
    // Points and their maximum come one after the other: between the two there is nothing sensible to show.
    if (!GetSessionGame().IsInGame() || m_maxHp < m_hp || m_maxSp < m_sp) return;
    GetSessionWindows().Redraw(SessionWindow::BasicInfo);
}

void CSession::RefreshSkillTree() {
    InitSkillTreeView();
    GetSessionWindows().Rebuild(SessionWindow::SkillList);
    GetSessionWindows().LayOutBasicInfo();
}

void CSession::InvalidateAllWindows() { GetSessionWindows().InvalidateUpdatingWindows(); }
