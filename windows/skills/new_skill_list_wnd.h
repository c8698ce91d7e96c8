// The player's skills, as a list or as a tree that shows what each skill needs. The player also spends skill
// points here: first only as a plan, which they then apply or reset. Skills can be used from here, and
// dragged to the shortcuts.
#pragma once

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
    // A double click doesn't minimise this window, because its minimise button switches between list and
    // tree.
    void OnLBtnDblClk(int, int) override {}

    static bool IsSizeValid(int width, int height);

protected:
    void OnResize() override;

private:
    // Returns the indices of the skill trees that get a tab. The last one is -1, for the skills that aren't
    // in a tree.
    static std::vector<int> ListTrees();
    void BuildTabs();
    void SelectTab(int tab);
    void HighlightTabs();
    const SkillList& GetCurrentList() const;
    void RebuildList();    // Call this when the plan, the tab or the skills in the session have changed.
    void ResizeForView();  // Sets the size for the list or the tree.
    void RaiseSkill(int skillId);
    void ApplySkillRaises();
    void ResetSkillRaises();
    void DrawSkillPoints();

    // The revision of the player's skills, and the number of skill points.
    ChangeDetector<std::uint32_t, int> m_shown;
    ChangeDetector<int> m_shownJob;
    SkillPlan m_plan;
    std::vector<int> m_tabLists;  // For each tab, the index of its skill tree, as `ListTrees` returns it.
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
