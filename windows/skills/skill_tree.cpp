/*
 * Shows skills in a grid of 7 columns with 6 visible rows, and marks what the skill under the
 * cursor needs. A position counts cells from the top of the whole tree, while a cell counts from
 * the first visible row, so they differ by `m_firstRow * kColumns`. `ScrollBy` rebuilds `m_cells`,
 * the pointers to the visible skills, and the arrows, drawing and mouse input look skills up
 * there. A press, its release and a double click share `m_pressed`, and a right click sets
 * `m_lockedIndex` to hold the marks.
 */
#include "windows/skills/skill_tree.h"

#include <algorithm>
#include <utility>

#include "ui/controls/button.h"
#include "ui/controls/scroll_bar.h"
#include "windows/skills/skill_describe_wnd.h"
#include "windows/skills/skill_icon.h"

namespace {

using Row = UISkillRows::Row;

// The left arrows have the ids 0 to 41 and the right arrows 42 to 83, so `OnCommand` can tell them
// apart by one comparison.
constexpr int kIdLower = 0, kIdHigher = UISkillTree::kCells;
constexpr int kLeft = 22, kTop = 16, kStepX = 68, kStepY = 54, kIcon = 24;
// `kRaised` and `kLowerLevel` are the same colour, so a planned level and a use level below the
// highest look alike.
constexpr TextColor kGrey = Rgb(120, 120, 120), kInk = Rgb(102, 102, 102), kRaised = Rgb(255, 60, 127),
                    kLowerLevel = Rgb(255, 0x3c, 0x7f);

// Cell 9 is column 2 of row 1, so its icon is at x = 22 + 2 * 68 = 158 and y = 16 + 54 = 70.
int GetCellX(int cell) { return kLeft + cell % UISkillTree::kColumns * kStepX; }
int GetCellY(int cell) { return kTop + cell / UISkillTree::kColumns * kStepY; }

const std::string kFolder = "유저인터페이스\\basic_interface\\";

}  // namespace

void UISkillTree::OnCreate(int width, int height) {
    const std::string left = kFolder + "arw_left.bmp", right = kFolder + "arw_right.bmp";
    for (int cell = 0; cell < kCells; ++cell) {
        const int x = GetCellX(cell), y = GetCellY(cell) + kIcon + 2;
        m_buttons.push_back({AddBitmapButton(this, kIdLower + cell, x - 20, y, left, left, left),
                             AddBitmapButton(this, kIdHigher + cell, x + 35, y, right, right, right)});
    }
    m_scrollBar = NewChild<UIScrollBar>(width - UIScrollBar::kThickness, 0, UIScrollBar::kThickness, height);
    ScrollBy(0);
}

// --- Content

void UISkillTree::SetSkills(std::vector<Row> skills) {
    m_skills = std::move(skills);
    int order = 0;
    for (Row& row : m_skills) {
        // The place in the list counts skills that have a position too: an unplaced skill at index
        // 3 gets position 3, whatever came before it.
        if (row.skill.treePos < 0) row.skill.treePos = order;
        ++order;
    }
    // `m_cells` still points into the old list here, so it must be rebuilt before anything reads
    // it.
    ScrollBy(0);
}

void UISkillTree::SetPlanning(bool isPlanning) {
    m_isPlanning = isPlanning;
    LayoutSkillList();
}

int UISkillTree::ScrollBy(int rows) {
    int total = 0;
    // The lowest skill decides the number of rows: position 44 is in row 6, which makes 7 rows.
    for (const Row& row : m_skills) total = std::max(total, row.skill.treePos / kColumns + 1);
    const int before = m_firstRow;
    m_firstRow += rows;
    m_scrollBar->SetShow(m_scrollBar->SetRows(m_firstRow, kVisibleRows, total));
    // The cells have to be filled after `m_firstRow` is settled and before the arrows are laid
    // out, because `LayoutSkillList` reads them.
    FillCells();
    LayoutSkillList();
    return m_firstRow - before;
}

void UISkillTree::FillCells() {
    m_cells.fill(nullptr);
    for (const Row& row : m_skills) {
        // With `m_firstRow` at 1, position 16 falls in cell 9. If two skills have the same
        // position, the later one in the list is shown.
        const int cell = row.skill.treePos - m_firstRow * kColumns;
        if (cell >= 0 && cell < kCells) m_cells[cell] = &row;
    }
}

// Finds visible skills only. Position -1, an empty cell and a position scrolled out of view all
// give null.
const Row* UISkillTree::GetSkillAt(int position) const {
    const int cell = position - m_firstRow * kColumns;
    return position >= 0 && cell >= 0 && cell < kCells ? m_cells[cell] : nullptr;
}

void UISkillTree::LayoutSkillList() {
    for (int cell = 0; cell < static_cast<int>(m_buttons.size()); ++cell) {
        const Row* const row = m_isPlanning ? nullptr : GetSkillAt(cell + m_firstRow * kColumns);
        const bool isChosen = row != nullptr && row->skill.level > 0 && IsLevelUseSkill(row->skill.id);
        const auto& [lower, higher] = m_buttons[cell];
        lower->SetShow(isChosen);
        higher->SetShow(isChosen);
    }
    Invalidate();
}

// --- Prerequisites of a skill

void UISkillTree::MarkPrerequisites(int position) {
    const Row* const row = GetSkillAt(position);
    // The list is replaced before the parent is told, so that the parent reads the new one from
    // `GetPrerequisites`. A position without a skill empties it.
    m_prerequisites = row == nullptr ? Prerequisites() : BuildPrerequisiteList(row->skill);
    Parent()->OnCommand({.id = kIdMarked, .control = this});
    Invalidate();
}

void UISkillTree::ClearMarks() {
    // Forgetting the hovered position lets the same icon be marked again when the cursor returns
    // to it.
    m_lockedIndex = m_hoverIndex = -1;
    if (!m_prerequisites.empty()) MarkPrerequisites(-1);
}

// --- Mouse input

int UISkillTree::GetIndexAt(int x, int y) const {
    const int column = (x - kLeft) / kStepX, row = (y - kTop) / kStepY;
    // Only the icon counts, not the gap around it. The point (165, 75) is 7 and 5 pixels into
    // column 2 of row 1, which is position 9, or 16 with `m_firstRow` at 1. The tests against
    // `kLeft` and `kTop` are needed because division rounds towards zero and would put points just
    // outside into column or row 0.
    const bool isOnIcon =
        x >= kLeft && y >= kTop && (x - kLeft) % kStepX < kIcon && (y - kTop) % kStepY < kIcon;
    return isOnIcon && column < kColumns && row < kVisibleRows ? column + (row + m_firstRow) * kColumns : -1;
}

void UISkillTree::OnMouseHover(int x, int y) {
    const int position = GetIndexAt(x, y);
    // Builds the list only when the cursor reaches another position. Locked marks stay, while the
    // hint below still follows the cursor.
    if (position != m_hoverIndex && m_lockedIndex < 0) MarkPrerequisites(position);
    m_hoverIndex = position;
    const Row* const row = GetSkillAt(position);
    UISkillDescribeWnd::ShowHint(row == nullptr ? nullptr : &row->skill);
}

void UISkillTree::OnMouseLeave() {
    UISkillDescribeWnd::ShowHint(nullptr);
    if (m_lockedIndex < 0) ClearMarks();
}

void UISkillTree::OnLBtnDown(int x, int y) {
    m_pressed = GetIndexAt(x, y);
    const Row* const row = GetSkillAt(m_pressed);
    if (row != nullptr && !m_isPlanning) DragSkill(row->skill);
}

// Uses the skill, unless the first click has raised it. In that case, the second click raises it again (see
// `OnLBtnUp`).
void UISkillTree::OnLBtnDblClk(int, int) {
    const Row* const row = GetSkillAt(m_pressed);
    if (row == nullptr || row->isRaised) return;
    // Forgets the press, so that the release after the double click doesn't also raise the skill.
    m_pressed = -1;
    UseSkill(row->skill);
}

void UISkillTree::OnLBtnUp(int x, int y) {
    const int position = GetIndexAt(x, y);
    // A click counts only if it is released on the icon where it began. `std::exchange` also
    // clears the press, so it can't count twice.
    const Row* const row = std::exchange(m_pressed, -1) == position ? GetSkillAt(position) : nullptr;
    if (row != nullptr && row->skill.isTreeUpgradable && m_lockedIndex < 0)
        Parent()->OnCommand({kIdRaise, row->skill.id, this});
}

void UISkillTree::OnRBtnUp(int x, int y) {
    const int position = GetIndexAt(x, y);
    // A right click on the locked skill or on an empty place unlocks. One on another skill moves
    // the lock there.
    m_lockedIndex = position == m_lockedIndex || GetSkillAt(position) == nullptr ? -1 : position;
    MarkPrerequisites(position);
}

void UISkillTree::OnWheel(int delta) { ScrollBy(GetWheelRows(delta, kVisibleRows)); }

void UISkillTree::OnCommand(const UICommand& command) {
    const bool isHigher = command.id >= kIdHigher;
    const int cell = command.id - (isHigher ? kIdHigher : kIdLower);
    // With `m_firstRow` at 1, id 45 is the right arrow of cell 3, and so changes the skill at
    // position 10.
    if (const Row* row = GetSkillAt(cell + m_firstRow * kColumns))
        ChangeUseLevel(row->skill, isHigher ? 1 : -1);
    Invalidate();
}

int UISkillTree::OnScroll(const UIScroll& scroll) { return ScrollBy(scroll.ToRows(kVisibleRows - 1)); }

// --- Drawing

void UISkillTree::OnDraw() {
    FillBox(0, 0, m_width, m_height, GetColorChip(2, 2));
    for (int cell = 0; cell < kCells; ++cell) {
        if (const Row* row = GetSkillAt(cell + m_firstRow * kColumns))
            DrawCell(GetCellX(cell), GetCellY(cell), *row);
        else
            DrawBitmap(GetCellX(cell), GetCellY(cell), kFolder + "no_skill.bmp");
    }
}

void UISkillTree::DrawCell(int x, int y, const Row& row) {
    enum Tint { kGreyTint = 0, kRedTint = 1, kBlueTint = 3 };
    constexpr int kNameWidth = 48;
    const SkillInfo& skill = row.skill;
    const auto marked = std::ranges::find(m_prerequisites, skill.id, &NeededSkill::skillId);
    // `marked` may be the end of the list, so it is read further down only where `isMarked` is
    // true.
    const bool isMarked = m_hasMarks && marked != m_prerequisites.end(), isLearned = skill.level > 0;
    if (isMarked || row.mayRaise) {
        // The mark of a needed skill takes precedence over the colour for a skill that may be
        // raised, here and in the tint of the icon.
        FillBox(x - 1, y - 1, kIcon + 2, kIcon + 2, isMarked ? Rgb(255, 0xc0, 0xcc) : Rgb(0xaf, 0xc4, 0xf0));
        DrawRoundBox(x - 2, y - 2, kIcon + 4, kIcon + 4,
                     isMarked ? Rgb(255, 0xb6, 0xc1) : Rgb(0xaf, 0xc4, 0xf0));
    }
    CBitmapRes* const icon = GetSkillIcon(skill);
    if (isLearned && !isMarked && !row.mayRaise)
        DrawBitmap(x, y, icon);
    else
        DrawSprite(x, y, icon, isMarked ? kRedTint : row.mayRaise ? kBlueTint : kGreyTint);
    // The number beside the icon is the level that the marked skill needs to have.
    if (isMarked && marked->level > 0)
        DrawStringOutline(x + kIcon + 2, y + 14, std::to_string(marked->level), kWhite, kBlack, 0, 11);
    if (isLearned) DrawLevel(x + kIcon / 2, y + kIcon + 2, row);
    const std::string name = FitText(x - 12, y - 14, kNameWidth, GetSkillName(skill.id), 0, 11);
    // Centres the name in 48 pixels that reach 12 beyond the icon on both sides. A name 30 pixels
    // wide leaves 18, so it begins 9 further right.
    const int room = std::max(0, kNameWidth - GetTextWidth(name, 0, 11));
    DrawString(x - 12 + room / 2, y - 14, name, 0, 11, isLearned ? kInk : kGrey);
}

void UISkillTree::DrawLevel(int middle, int y, const Row& row) {
    const SkillInfo& skill = row.skill;
    const std::string level = std::to_string(skill.level);
    // 0 means that the skill has no level to choose, and then only its own level is drawn.
    const int useLevel = IsLevelUseSkill(skill.id) ? GetUseLevel(skill) : 0;
    const std::string used = useLevel == 0 ? "" : std::to_string(useLevel), slash = used.empty() ? "" : " / ";
    // Measures the whole text first, so that its parts are centred together although each has its
    // own colour. For use level 3 of 5 that is "3 / 5", and `draw` moves `x` on after each part.
    int x = middle - GetTextWidth(used + slash + level, 0, 11) / 2;
    const auto draw = [&](const std::string& text, TextColor color) {
        DrawStringOutline(x, y, text, color, kWhite, 0, 11);
        x += GetTextWidth(text, 0, 11);
    };
    draw(used, useLevel == skill.level ? kInk : kLowerLevel);
    draw(slash, kInk);
    draw(level, row.isRaised ? kRaised : kInk);
}
