// A list of skills, one a row: picture, name, level and cost, with a button to raise a skill and arrows to
// choose the level at which it is used. It scrolls, begins drags, and a double click uses a skill. The
// player's window and those of his companions fill it with `SetRows`.
//
// The parent gets the command `kIdRaise` with the skill for a press on "up", and `OnMenuRequested` with the
// skill for a right click.
#pragma once

#include <vector>

#include "session/skills/skill_info.h"
#include "ui/window.h"

class UIScrollBar;

// The level at which a skill of the player or of a companion is used: what was chosen, else the highest one.
int GetUseLevel(const SkillInfo& skill);
void ChangeUseLevel(const SkillInfo& skill, int by);  // stays between 1 and the skill's level
bool CanUse(const SkillInfo& skill);                  // by a double click or from a shortcut
bool CanDrag(const SkillInfo& skill);
void UseSkill(const SkillInfo& skill);
void DragSkill(const SkillInfo& skill);

class UISkillRows : public UIWindow {
public:
    static constexpr int kIdRaise = 183;
    static constexpr int kRowHeight = 32, kMaxRows = 10;

    struct Row {
        SkillInfo skill;
        bool mayRaise = false;
        bool isRaised = false;  // its level is only planned
    };
    void SetRows(std::vector<Row> rows);
    // While raises are planned, levels can't be chosen and nothing is dragged.
    void SetPlanning(bool isPlanning);
    void SetHintsShown(bool areShown) { m_hasHints = areShown; }  // what a skill does, beside its picture
    // A press chooses, not the cursor: for lists with a button that does something with the chosen skill.
    void SelectOnClick() { m_isChosenByPress = true; }
    // What the cursor was over last, or what was chosen; null: nothing.
    const SkillInfo* GetSelected() const;

    void Resize(int width, int height) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnRBtnDown(int, int y) override { Select(GetIndexAt(y)); }
    void OnRBtnUp(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override;
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override;

private:
    struct RowButtons {
        UIWindow *raise, *lower, *higher;
    };
    int CountVisibleRows() const;
    int GetIndexAt(int y) const;  // -1: none
    const Row* GetVisibleRow(int line) const;
    int ScrollBy(int rows);
    void Select(int row);
    bool IsSelected(const Row& row) const { return row.skill.id == m_selected; }
    void LayoutSkillList();
    void DrawRow(int y, const Row& row, bool isSelected);
    void DrawLevel(int y, const Row& row, TextColor color);

    std::vector<Row> m_rows;
    std::vector<RowButtons> m_buttons;
    UIScrollBar* m_scrollBar = nullptr;
    int m_firstRow = 0;
    int m_selected = 0;  // skill; 0: none
    bool m_isPlanning = false;
    bool m_hasHints = false;
    bool m_isChosenByPress = false;
};
