// The player's quests, one per row. The three tabs show the active quests, those that the player has put
// aside, and all. With a right click, the player asks the server to put a quest aside or to make it active
// again.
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
    void OnLBtnDblClk(int x, int y) override;  // Opens the details of the quest.
    void OnRBtnDown(int x, int y) override;
    void OnMouseHover(int, int) override {}
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override;
    void OnTab(int tab) override { SelectTab(tab); }

protected:
    void OnResize() override;

private:
    std::vector<const QuestRecord*> GetShownQuests() const;  // Returns the quests in the current tab.
    int CountVisibleRows() const;
    void UpdateScrollRange();
    void SelectTab(int tab);
    const QuestRecord* SelectAt(int y);  // Returns null if there is no quest at this position.
    void OpenDetails();
    void DrawQuest(const QuestRecord& quest, int y);

    UITab* m_tabs = nullptr;
    UIScrollBar* m_questBar = nullptr;
    ChangeDetector<std::uint32_t> m_shown;  // The revision of the player's quests.
    int m_tab = 0;
    int m_selected = 0;  // The id of the selected quest, or 0.
};
