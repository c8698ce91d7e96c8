// The player's skills: as a list, or as a tree with what each one needs. He spends his skill points here,
// first only as a plan, which he sends or drops. Skills are dragged to the shortcuts and used from here.
#pragma once

#include <string>
#include <vector>

#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "windows/skills/skill_plan.h"

class SkillList;
class UIButton;
class UICheckBox;
class UISkillRows;
class UISkillTree;
class UITabControl;

class UINewSkillListWnd : public UIFrameWnd {
public:
    static constexpr int kIdNextTab = 160, kIdApply = 215, kIdReset = 307;

    void UseLayout(WndInfo& layout) override;
    void StoreInfo() override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnTab(int tab) override { SelectTab(tab); }
    void OnLBtnDblClk(int, int) override {}  // its small button turns the list into a tree

    static bool IsSizeValid(int width, int height);

protected:
    void OnResize() override;

private:
    static std::vector<int> ListTrees();  // those that get a tab
    void BuildTabs();
    void SelectTab(int tab);
    void HighlightTabs();
    const SkillList& GetCurrentList() const;
    void RebuildList();    // after the plan, the tab or the session's skills changed
    void ResizeForView();  // as a list or as a tree
    void RaiseSkill(int skillId);
    void ApplySkillRaises();
    void ResetSkillRaises();
    void DrawPoints();

    ChangeDetector<std::uint32_t, int> m_shown;  // the player's skills, and the points that he has for them
    ChangeDetector<int> m_shownJob;
    SkillPlan m_plan;
    std::vector<int> m_tabLists;  // which of the session's trees a tab shows
    UITabControl* m_tabControl = nullptr;
    UISkillRows* m_rows = nullptr;
    UISkillTree* m_tree = nullptr;
    UIWindow* m_player = nullptr;
    UIButton* m_applyButton = nullptr;
    UIButton* m_resetButton = nullptr;
    UICheckBox* m_hoverInfoCheckBox = nullptr;
    UIWindow* m_resizer = nullptr;
    int m_listHeight = 240;
};
