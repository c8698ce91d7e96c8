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

void CSession::RefreshSkillWindows() { RefreshSkillsIn(SessionWindow::SkillList); }

void CSession::RefreshHomunSkillWindows() { RefreshSkillsIn(SessionWindow::HomunSkillList); }

void CSession::RefreshMerSkillWindows() { RefreshSkillsIn(SessionWindow::MerSkillList); }

void CSession::RefreshSkillTree() {
    InitSkillTreeView();
    GetSessionWindows().Rebuild(SessionWindow::SkillList);
}
