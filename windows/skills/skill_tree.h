// Skills in a grid, each below those that it needs. What the skill under the cursor needs is marked; a right
// click keeps the marks until the next one. A click raises a skill, with all that it needs.
//
// The parent gets the commands `kIdRaise` with the skill, and `kIdMarked` when other skills are marked.
#pragma once

#include <array>
#include <vector>

#include "windows/skills/skill_plan.h"
#include "windows/skills/skill_rows.h"

class UISkillTree : public UIWindow {
public:
    static constexpr int kIdRaise = UISkillRows::kIdRaise, kIdMarked = 308;
    static constexpr int kColumns = 7, kVisibleRows = 6, kCells = kColumns * kVisibleRows;

    void SetSkills(std::vector<UISkillRows::Row> skills);  // those without a place stand in their order
    void SetPlanning(bool isPlanning);
    void SetMarksShown(bool areShown) { m_hasMarks = areShown; }  // not where no skill needs another one
    const Prerequisites& GetPrerequisites() const { return m_prerequisites; }
    void ClearMarks();

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnRBtnUp(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override;
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override;

private:
    struct Level {
        UIWindow *lower, *higher;
    };
    int GetIndexAt(int x, int y) const;  // -1: no cell is there
    const UISkillRows::Row* GetSkillAt(int position) const;
    int ScrollBy(int rows);
    void FillCells();
    void MarkPrerequisites(int position);
    void LayoutSkillList();
    void DrawCell(int x, int y, const UISkillRows::Row& row);
    void DrawLevel(int x, int y, const UISkillRows::Row& row);

    std::vector<UISkillRows::Row> m_skills;
    std::array<const UISkillRows::Row*, kCells> m_cells{};  // in sight; null: empty
    std::vector<Level> m_buttons;                           // one pair a cell
    UIScrollBar* m_scrollBar = nullptr;
    Prerequisites m_prerequisites;
    int m_firstRow = 0;
    int m_hoverIndex = -1, m_pressed = -1;  // positions
    int m_lockedIndex = -1;                 // whose marks stay
    bool m_isPlanning = false;
    bool m_hasMarks = true;
};
