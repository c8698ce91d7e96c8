// Skills in a grid, each below the skills that it needs. These are marked while the cursor is on a skill. A
// right click keeps the marks until the next right click. A left click raises a skill, and first everything
// that it needs.
//
// The parent gets the commands `kIdRaise` with the skill's id, and `kIdMarked` when other skills are marked.
#pragma once

#include <array>
#include <vector>

#include "windows/skills/skill_plan.h"
#include "windows/skills/skill_rows.h"

class UISkillTree : public UIWindow {
public:
    static constexpr int kIdRaise = UISkillRows::kIdRaise, kIdMarked = 308;
    static constexpr int kColumns = 7, kVisibleRows = 6, kCells = kColumns * kVisibleRows;

    // Skills without a position in the tree are placed in the order of the list.
    void SetSkills(std::vector<UISkillRows::Row> skills);
    void SetPlanning(bool isPlanning);
    // Set this to false if no skill in the grid needs another one.
    void SetMarksShown(bool areShown) { m_hasMarks = areShown; }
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
    int GetIndexAt(int x, int y) const;  // Returns the position in the tree, or -1 if there is no icon.
    const UISkillRows::Row* GetSkillAt(int position) const;
    int ScrollBy(int rows);
    void FillCells();
    void MarkPrerequisites(int position);
    void LayoutSkillList();
    void DrawCell(int x, int y, const UISkillRows::Row& row);
    void DrawLevel(int x, int y, const UISkillRows::Row& row);

    std::vector<UISkillRows::Row> m_skills;
    std::array<const UISkillRows::Row*, kCells> m_cells{};  // The visible cells. Null for an empty one.
    std::vector<Level> m_buttons;  // The arrows that change the level, for each visible cell.
    UIScrollBar* m_scrollBar = nullptr;
    Prerequisites m_prerequisites;
    int m_firstRow = 0;
    int m_hoverIndex = -1, m_pressed = -1;  // Positions in the tree, or -1.
    int m_lockedIndex = -1;                 // The position of the skill whose marks stay, or -1.
    bool m_isPlanning = false;
    bool m_hasMarks = true;
};
