/*
 * Shows skills as a scrolling list of rows of equal height, and turns clicks, drags and arrow
 * presses into raising, using or dragging a skill. `OnCreate` makes one set of buttons per line on
 * screen, not per skill, so after a scroll the same buttons serve other skills. A line plus
 * `m_firstRow` gives the index in `m_rows`. New rows, a new size and scrolling go through
 * `ScrollBy`, which updates the scroll bar and then the buttons. The free functions at the top
 * hold the rules for use levels, using and dragging, and `UISkillTree` shares them.
 */
#include "windows/skills/skill_rows.h"

#include <algorithm>
#include <utility>

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/scroll_bar.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "windows/skills/skill_describe_wnd.h"
#include "windows/skills/skill_icon.h"

namespace {

// Each block of button ids has `kMaxRows` (10) numbers: 183 to 192 for raising, 400 to 409 and 420
// to 429 for the arrows. `OnCommand` finds the line from the id, so the blocks must not overlap.
constexpr int kIdLower = 400, kIdHigher = 420;
constexpr int kIconX = 4, kIconWidth = 32, kTextX = 72;
constexpr TextColor kGrey = Rgb(120, 120, 120);

bool CanChooseUseLevel(const SkillInfo& skill) { return skill.level > 0 && IsLevelUseSkill(skill.id); }

}  // namespace

// --- Using a skill

int GetUseLevel(const SkillInfo& skill) {
    const int chosen = g_session.m_skillBook.useLevels[skill.id];
    // A stored choice counts only from 1 to the skill's level. At level 5, a choice of 3 gives 3,
    // while 0 or 7 gives 5.
    return chosen < 1 || chosen > skill.level ? skill.level : chosen;
}

void ChangeUseLevel(const SkillInfo& skill, int by) {
    // Steps from the level in effect, not from the stored number: at level 5 with 0 stored, a step
    // of -1 stores 4. `std::max` keeps the upper bound at 1 for an unlearned skill, because
    // `std::clamp` needs bounds in ascending order.
    g_session.m_skillBook.useLevels.Set(skill.id,
                                        std::clamp(GetUseLevel(skill) + by, 1, std::max(skill.level, 1)));
}

// A learned skill with an SP cost of 0 is refused too. `DrawRow` gives such a skill its own
// selection colour.
bool CanUse(const SkillInfo& skill) { return skill.level > 0 && skill.spCost != 0; }

bool CanDrag(const SkillInfo& skill) {
    return skill.level > 0 && skill.type != kSkillPassive && !GetReplayMgr().IsInPlayback();
}

void UseSkill(const SkillInfo& skill) {
    if (CanUse(skill)) Ask(kModeUseSkill, skill, GetUseLevel(skill), false);
}

void DragSkill(const SkillInfo& skill) {
    if (CanDrag(skill)) SetDragEntry(kDragSkill, skill.id, skill.name, GetUseLevel(skill));
}

// --- List

void UISkillRows::OnCreate(int width, int height) {
    const std::string folder = "유저인터페이스\\basic_interface\\", up = folder + "skill_up_",
                      left = folder + "arw_left.bmp", right = folder + "arw_right.bmp";
    for (int line = 0; line < kMaxRows; ++line) {
        const int y = line * kRowHeight;
        m_buttons.push_back(
            {AddBitmapButton(this, kIdRaise + line, 38, y + 4, up + "a.bmp", up + "b.bmp", up + "c.bmp"),
             AddBitmapButton(this, kIdLower + line, kTextX, y + 18, left, left, left),
             AddBitmapButton(this, kIdHigher + line, kTextX + 80, y + 18, right, right, right)});
    }
    m_scrollBar = NewChild<UIScrollBar>(width - UIScrollBar::kThickness, 0, UIScrollBar::kThickness, height);
    ScrollBy(0);
}

void UISkillRows::Resize(int width, int height) {
    UIWindow::Resize(width, height);
    // `ScrollBy` uses the scroll bar without a check, so before `OnCreate` has made it, only the
    // size may change.
    if (m_scrollBar == nullptr) return;
    m_scrollBar->SetLength(height);
    m_scrollBar->Move(width - UIScrollBar::kThickness, 0);
    ScrollBy(0);
}

void UISkillRows::SetRows(std::vector<Row> rows) {
    // The selection is kept as a skill id, so it survives a new list that still has the skill.
    // Pointers from `GetSelected` don't, since they point into the old rows.
    m_rows = std::move(rows);
    ScrollBy(0);
}

void UISkillRows::SetPlanning(bool isPlanning) {
    m_isPlanning = isPlanning;
    LayoutSkillList();
}

// A row that fits only in part doesn't count: a height of 240 gives 7 rows. A height of 400 gives
// 10, because there are no buttons for more lines.
int UISkillRows::CountVisibleRows() const { return std::min(m_height / kRowHeight, kMaxRows); }

int UISkillRows::ScrollBy(int rows) {
    const int before = m_firstRow;
    m_firstRow += rows;
    m_scrollBar->SetShow(
        m_scrollBar->SetRows(m_firstRow, CountVisibleRows(), static_cast<int>(m_rows.size())));
    // This comes last, because the skill that a button belongs to depends on the new `m_firstRow`.
    LayoutSkillList();
    return m_firstRow - before;
}

const UISkillRows::Row* UISkillRows::GetVisibleRow(int line) const {
    const auto row = static_cast<std::size_t>(m_firstRow + line);
    return line >= 0 && line < CountVisibleRows() && row < m_rows.size() ? &m_rows[row] : nullptr;
}

int UISkillRows::GetIndexAt(int y) const {
    const int line = y / kRowHeight;
    return GetVisibleRow(line) == nullptr ? -1 : m_firstRow + line;
}

const SkillInfo* UISkillRows::GetSelected() const {
    // Searches all the rows, so a selected skill that is scrolled out of view is still found.
    const auto row = std::ranges::find_if(m_rows, [this](const Row& r) { return IsSelected(r); });
    return row == m_rows.end() ? nullptr : &row->skill;
}

void UISkillRows::Select(int row) {
    const int skillId = row < 0 ? 0 : m_rows[row].skill.id;
    // `std::exchange` stores the new id and returns the old one, so hovering within one row
    // doesn't redraw the list each time.
    if (std::exchange(m_selected, skillId) != skillId) Invalidate();
}

void UISkillRows::LayoutSkillList() {
    // Goes through all the buttons, not just the visible lines, so that those left over after the
    // window or the list has shrunk are hidden.
    for (int line = 0; line < static_cast<int>(m_buttons.size()); ++line) {
        const auto& [raise, lower, higher] = m_buttons[line];
        const Row* const row = GetVisibleRow(line);
        raise->SetShow(row != nullptr && row->mayRaise);
        const bool isChosen = row != nullptr && !m_isPlanning && CanChooseUseLevel(row->skill);
        lower->SetShow(isChosen);
        higher->SetShow(isChosen);
    }
    Invalidate();
}

// --- Mouse input

void UISkillRows::OnLBtnDown(int x, int y) {
    const int row = GetIndexAt(y);
    Select(row);
    // Where the cursor selects, a press anywhere in the row can begin a drag. Where a click
    // selects, only the part up to the icon's right edge (x below 36) does, so the rest of the row
    // just selects.
    const bool isHeld = !m_isChosenByPress || x < kIconX + kIconWidth;
    if (row >= 0 && isHeld && !m_isPlanning) DragSkill(m_rows[row].skill);
}

void UISkillRows::OnLBtnDblClk(int, int y) {
    const int row = GetIndexAt(y);
    Select(row);
    // A planned level isn't learned yet, so a double click doesn't use the skill at it.
    if (row >= 0 && !m_rows[row].isRaised) UseSkill(m_rows[row].skill);
}

void UISkillRows::OnRBtnUp(int, int y) {
    const int row = GetIndexAt(y);
    // `OnRBtnDown` has selected the row under the press. A release on a row that isn't selected
    // opens no menu.
    if (row >= 0 && IsSelected(m_rows[row]) && Parent() != nullptr) Parent()->OnMenuRequested(m_selected);
}

void UISkillRows::OnMouseHover(int x, int y) {
    const int row = GetIndexAt(y);
    if (!m_isChosenByPress) Select(row);
    if (!m_hasHints) return;
    const bool isOnIcon = row >= 0 && x < kIconX + kIconWidth + 20;
    UISkillDescribeWnd::ShowHint(isOnIcon ? &m_rows[row].skill : nullptr);
}

void UISkillRows::OnMouseLeave() {
    if (m_hasHints) UISkillDescribeWnd::ShowHint(nullptr);
}

void UISkillRows::OnWheel(int delta) { ScrollBy(GetWheelRows(delta, CountVisibleRows())); }

void UISkillRows::OnCommand(const UICommand& command) {
    const auto skillOf = [&, id = command.id](int first) {
        const Row* const row = id >= first && id < first + kMaxRows ? GetVisibleRow(id - first) : nullptr;
        return row == nullptr ? nullptr : &row->skill;
    };
    if (const SkillInfo* raised = skillOf(kIdRaise)) {
        Parent()->OnCommand({kIdRaise, raised->id, this});
    } else if (const SkillInfo* lowered = skillOf(kIdLower)) {
        ChangeUseLevel(*lowered, -1);
    } else if (const SkillInfo* heightened = skillOf(kIdHigher)) {
        ChangeUseLevel(*heightened, 1);
    }
    Invalidate();
}

int UISkillRows::OnScroll(const UIScroll& scroll) { return ScrollBy(scroll.ToRows(CountVisibleRows() - 1)); }

// --- Drawing

void UISkillRows::OnDraw() {
    FillBox(0, 0, m_width, m_height, GetColorChip(2, 2));
    for (int line = 0; line < CountVisibleRows(); ++line) {
        if (const Row* row = GetVisibleRow(line)) DrawRow(line * kRowHeight, *row, IsSelected(*row));
    }
}

void UISkillRows::DrawRow(int y, const Row& row, bool isSelected) {
    constexpr int kGreyTint = 0;
    const SkillInfo& skill = row.skill;
    const bool isLearned = skill.level > 0;
    if (isSelected)
        FillBox(kTextX - 8, y + 2, 164, 28, GetColorChip(!isLearned ? 10 : skill.spCost == 0 ? 14 : 6, 2));
    if (CBitmapRes* icon = GetSkillIcon(skill)) {
        if (isLearned)
            DrawBitmap(kIconX, y + 4, icon);
        else
            DrawSprite(kIconX, y + 4, icon, kGreyTint);
    }
    const TextColor color = isLearned ? kBlack : kGrey;
    DrawStringInWidth(kTextX, y + 4, m_width - kTextX, GetSkillName(skill.id), color);
    if (isLearned) DrawLevel(y + 17, row, color);
}

void UISkillRows::DrawLevel(int y, const Row& row, TextColor color) {
    constexpr int kCostX = 172;
    const SkillInfo& skill = row.skill;
    const bool hasUseLevel = CanChooseUseLevel(skill);
    // The cost below is looked up for this level, so it changes when the player moves the arrows.
    const int useLevel = hasUseLevel ? GetUseLevel(skill) : skill.level;
    const TextColor levelColor = row.isRaised ? kRed : color;
    // Leaves room for the left arrow at `kTextX`. While planning, the arrows are hidden and the
    // text moves back to the left.
    int x = hasUseLevel && !m_isPlanning ? kTextX + 12 : kTextX + 1;
    DrawString(x, y, g_serviceType == kPortugueseService ? "Nv :" : "Lv :", 0, 12, color);
    x += 25;
    if (hasUseLevel) {
        const std::string used = FormatText("%2d", useLevel);
        DrawString(x, y, used, 0, 12, useLevel == skill.level ? levelColor : kBlue);
        x += GetTextWidth(used) + 7;
        DrawString(x, y, "/", 0, 12, color);
        x += 7;
    }
    DrawString(x, y, FormatText("%2d", skill.level), 0, 12, levelColor);
    DrawStringInWidth(kCostX, y, m_width - kCostX,
                      skill.type == kSkillPassive ? MsgStr(kTextPassive) : GetSkillCost(skill, useLevel),
                      color);
}
