// A list of skills, one per row: icon, name, level and cost, with a button to raise the skill and arrows to
// choose the level at which it is used. It scrolls and begins drags, and a double click uses a skill. The
// skill windows of the player and of companions fill it with `SetRows`.
//
// The parent gets the command `kIdRaise` with the skill's id when the button to raise a skill is clicked, and
// `OnMenuRequested` with the skill's id after a right click.
#pragma once

#include <vector>

#include "session/skills/skill_info.h"
#include "ui/window.h"

class UIScrollBar;

// Returns the level at which a skill of the player or of a companion is used. This is the one that the player
// has chosen, or else the highest.
int GetUseLevel(const SkillInfo& skill);
void ChangeUseLevel(const SkillInfo& skill, int by);  // The result stays between 1 and the skill's level.
// Returns false for skills that can't be used by a double click or a shortcut.
bool CanUse(const SkillInfo& skill);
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
        // Whether `skill.level` is a level that the player has planned, but not learned yet.
        bool isRaised = false;
    };
    void SetRows(std::vector<Row> rows);
    // While the player plans which skills to raise, the arrows for the level at which a skill is used are
    // hidden, and skills can't be dragged.
    void SetPlanning(bool isPlanning);
    // If true, the cursor on an icon shows what the skill does.
    void SetHintsShown(bool areShown) { m_hasHints = areShown; }
    // Selects a skill by a click instead of by moving the cursor on it. For lists that have a button for the
    // selected skill.
    void EnableSelectOnClick() { m_isChosenByPress = true; }
    // Returns null if no skill is selected.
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
    int GetIndexAt(int y) const;  // Returns -1 if there is no row at this position.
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
    int m_selected = 0;  // The id of the selected skill, or 0.
    bool m_isPlanning = false;
    bool m_hasHints = false;
    bool m_isChosenByPress = false;
};
