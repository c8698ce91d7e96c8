// Tells the windows that what they show has changed.
#include "session/neighbours.h"
#include "session/session.h"

void CSession::RefreshMessengerWindow() { GetSessionWindows().Refresh(SessionWindow::Messenger); }

void CSession::RefreshQuestWindow() { GetSessionWindows().Refresh(SessionWindow::Quest); }

void CSession::RefreshQuestDetailWindow() { GetSessionWindows().Refresh(SessionWindow::QuestDetail); }

void CSession::RefreshSkillWindows() {
    for (const auto window : {SessionWindow::SkillList, SessionWindow::Shortcut, SessionWindow::QuickSlot}) {
        GetSessionWindows().Refresh(window);
    }
}

void CSession::RefreshHomunSkillWindows() {
    GetSessionWindows().Refresh(SessionWindow::HomunSkillList);
    GetSessionWindows().Refresh(SessionWindow::Shortcut);
}

void CSession::RefreshMerSkillWindows() {
    GetSessionWindows().Refresh(SessionWindow::MerSkillList);
    GetSessionWindows().Refresh(SessionWindow::Shortcut);
}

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
    GetSessionGame().RefreshHpDisplay();
}

void CSession::RefreshSkillTree() {
    InitSkillTreeView();
    GetSessionWindows().Rebuild(SessionWindow::SkillList);
    GetSessionWindows().LayOutBasicInfo();
}
