// The player's quests, one a row: those under way, those put aside, or all, each in a tab. A right click puts
// a quest aside or takes it up again, as soon as the server agrees.
#pragma once

#include <vector>

#include "ui/change_detector.h"
#include "windows/items/item_base_wnd.h"

class UIScrollBar;
class UITab;
struct QuestRecord;

class UIQuestWnd : public UIItemBaseWnd {
public:
    void UseLayout(WndInfo& layout) override;
    void StoreInfo() override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;  // tells all about the quest
    void OnRBtnDown(int x, int y) override;
    void OnMouseHover(int, int) override {}
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override;
    void OnTab(int tab) override { SelectTab(tab); }

protected:
    void OnResize() override;

private:
    std::vector<const QuestRecord*> GetShownQuests() const;  // what the tab shows
    int CountVisibleRows() const;
    void UpdateScrollRange();
    void SelectTab(int tab);
    const QuestRecord* SelectAt(int y);  // null: there is none
    void OpenDetails();
    void DrawQuest(const QuestRecord& quest, int y);

    UITab* m_tabs = nullptr;
    UIScrollBar* m_questBar = nullptr;
    ChangeDetector<std::uint32_t> m_shown;  // the quests' revision
    int m_tab = 0;
    int m_selected = 0;  // quest; 0: none
};
