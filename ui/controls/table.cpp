#include "ui/controls/table.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "render/mouse.h"
#include "render/texts/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/controls/control_look.h"
#include "ui/controls/scroll_bar.h"
#include "ui/mouse.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kLineHeight = 14;
constexpr int kBoxInset = 3;  // The distance between a box of the grid and the heading in it, in pixels.
// The space to the left of a grid, and the total space on both sides of the grid, in pixels.
constexpr int kGridLeft = 4, kGridMargins = 22;

// Shows a tool tip with its text at this position, so that it can cover a truncated text exactly.
void ShowBalloonOver(const UITable& table, const std::string& text, int x, int y) {
    constexpr int kLeftMargin = 6, kTopMargin = 2;
    table.GetGlobalCoor(x, y);
    if (CMode* const mode = g_modeMgr.GetCurrent())
        mode->ShowBalloonText(text, x - kLeftMargin, y - kTopMargin);
}

}  // namespace

TextColor UITableSource::GetBoxColor(int) const { return GetFaceColor(); }

void UITable::SetLook(const UITableLook& look) {
    m_look = look;
    Refresh();
}

void UITable::AddScrollBar(int x, int y, int length) {
    m_scrollBar = NewChild<UIScrollBar>(x, y, UIScrollBar::kThickness, length);
    Refresh();
}

void UITable::SetShow(bool show) {
    UIWindow::SetShow(show);
    Invalidate();
}

void UITable::Invalidate() {
    UIWindow::Invalidate();
    if (Parent() != nullptr) Parent()->Invalidate();
}

// --- Entries and rows. An entry is an item of the data, a row is a visible line of the table.

void UITable::Refresh() {
    ScrollTo(m_firstRow);
    Invalidate();
}

int UITable::ScrollTo(int row) {
    if (m_scrollBar == nullptr) return 0;
    const int before = std::exchange(m_firstRow, row);
    m_scrollBar->SetShow(m_scrollBar->SetRows(m_firstRow, m_look.rows, m_source.CountEntries()));
    if (m_firstRow != before) Invalidate();
    return m_firstRow - before;
}

int UITable::GetEntryInRow(int row) const {
    const int entry = m_firstRow + row;
    return row >= 0 && row < m_look.rows && entry < m_source.CountEntries() ? entry : kNone;
}

int UITable::GetHoveredRow() const { return GetEntryInRow(m_hovered.row) == kNone ? kNone : m_hovered.row; }

void UITable::Choose(int key) {
    if (std::exchange(m_chosen, key) != key) Invalidate();
}

bool UITable::IsOnText(int entry, int column, int x, int y) const {
    const UICell cell = m_source.GetCell(entry, column);
    const UITextArea& area = m_look.columns[column].area;
    y -= area.y;
    if (cell.text.empty()) return y >= 0 && y < area.width;
    const std::vector<Line> lines = LayOutCell(cell, area);
    const int line = y / kLineHeight;
    if (y < 0 || line >= std::ssize(lines)) return false;
    const int end = lines[line].x + GetTextWidth(lines[line].text, 0, area.fontHeight);
    return x >= lines[line].x && x < end;
}

// Returns the cell at this position. A row can contain the texts of several columns below each other. Then
// this returns the cell whose text is nearest to `y`.
UITable::CellIndex UITable::GetCellIndexAt(int x, int y) const {
    const int row = y < m_look.top ? kNone : (y - m_look.top) / m_look.rowHeight;
    if (GetEntryInRow(row) == kNone) return {};
    CellIndex index{row};
    int nearest = std::numeric_limits<int>::max();
    for (int column = 0; column < std::ssize(m_look.columns); ++column) {
        const UITextArea& area = m_look.columns[column].area;
        const int distance = std::abs(GetRowTop(row) + area.y + kLineHeight / 2 - y);
        if (x < area.x || x >= area.x + area.width || distance >= nearest) continue;
        nearest = distance;
        index.column = column;
    }
    const bool isTextAsked = index.column != kNone && m_look.columns[index.column].link == UILink::Text;
    if (isTextAsked && !IsOnText(m_firstRow + row, index.column, x, y - GetRowTop(row))) index.column = kNone;
    return index;
}

int UITable::GetKeyAt(const CellIndex& index) const {
    const int entry = GetEntryInRow(index.row);
    return entry == kNone ? kNone : m_source.GetKey(entry);
}

bool UITable::IsLink(const CellIndex& index) const {
    const int entry = GetEntryInRow(index.row);
    if (entry == kNone || index.column == kNone || m_look.columns[index.column].link == UILink::None)
        return false;
    const UICell cell = m_source.GetCell(entry, index.column);
    return !cell.text.empty() || !cell.hint.empty();
}

// --- Drawing

std::vector<UITable::Line> UITable::LayOutCell(const UICell& cell, const UITextArea& area) const {
    const int width = area.width - cell.reservedWidth;
    std::vector<std::string> texts{RemoveColorCodes(cell.text)};
    if (m_look.wrapsTexts && GetTextWidth(texts[0]) > width) {
        std::string first = SplitColoredTextByWidth(texts[0], width).front();
        texts.push_back(GetActiveCodes(first) + texts[0].substr(first.size()));
        // Removes the blank at the end of the first line, so that it doesn't need space.
        first.erase(first.find_last_not_of(' ') + 1);
        texts[0] = std::move(first);
    }
    std::vector<Line> lines;
    for (const std::string& text : texts) {
        const std::string shown = GetShortenedText(text, width, 0, area.fontHeight);
        const int free = area.isCentred ? width - GetTextWidth(shown, 0, area.fontHeight) : 0;
        lines.push_back({area.x + free / 2, shown, shown != text});
    }
    return lines;
}

void UITable::DrawCell(const UICell& cell, const UITextArea& area, int y, TextColor color) {
    for (const Line& line : LayOutCell(cell, area)) {
        DrawString(line.x, y + area.y, line.text, 0, area.fontHeight, color);
        y += kLineHeight;
    }
}

// Shows a tool tip if the text is truncated or the cell has a hint, and with `isAlwaysShown` in any case.
void UITable::ShowCellToolTip(const UICell& cell, const UITextArea& area, int y, bool isAlwaysShown) const {
    const std::vector<Line> lines = LayOutCell(cell, area);
    if (!isAlwaysShown && cell.hint.empty() && std::ranges::none_of(lines, &Line::isCut)) return;
    const std::string& text = cell.hint.empty() ? cell.text : cell.hint;
    if (m_look.hasTipsInRows)
        return ShowBalloonOver(*this, text, cell.text.empty() ? area.x + area.width : lines.front().x,
                               y + area.y);
    ShowToolTip(*this, text, lines.front().x, y + area.y, kLineHeight * static_cast<int>(lines.size()));
}

void UITable::DrawBoxes(int y, TextColor color) {
    int right = kGridLeft + m_width - kGridMargins;
    for (auto column = m_look.columns.rbegin(); column != m_look.columns.rend(); ++column) {
        const int left = column->headingArea.x - kBoxInset;
        FillBox(left, y, right - 1 - left, m_look.rowHeight - 1, color);
        right = left;
    }
}

void UITable::DrawHeadings() {
    for (const UIColumn& column : m_look.columns) {
        if (column.heading == kNoText) continue;
        DrawCell(std::string(MsgStr(column.heading)), column.headingArea, m_look.headingTop, kBlack);
    }
}

void UITable::DrawRow(int row) {
    const int entry = GetEntryInRow(row), y = GetRowTop(row);
    if (m_look.hasGrid)
        DrawBoxes(y, entry == kNone    ? GetFaceColor()
                     : IsChosen(entry) ? GetSelectionColor()
                                       : m_source.GetBoxColor(entry));
    if (entry == kNone) return;
    m_source.DrawEntry(*this, entry, y);
    for (int column = 0; column < std::ssize(m_look.columns); ++column) {
        const UITextArea& area = m_look.columns[column].area;
        if (area.width == 0) continue;
        const UICell cell = m_source.GetCell(entry, column);
        const bool isLit = m_hovered == CellIndex{row, column} && IsLink(m_hovered);
        DrawCell(cell, area, y, isLit ? m_look.hoveredLink : cell.color);
    }
}

void UITable::OnDraw() {
    if (m_look.hasGrid) {
        const int height = m_look.rowHeight * (m_look.rows + 1) + 1;
        FillBox(kGridLeft, m_look.headingTop - 1, m_width - kGridMargins, height, GetLineColor());
        DrawBoxes(m_look.headingTop, GetFaceColor());
    }
    DrawHeadings();
    for (int row = 0; row < m_look.rows; ++row) DrawRow(row);
}

// --- Mouse. Clicks that the table doesn't use are passed to its parent.

void UITable::Press(const CellIndex& index) {
    m_pressed = index;
    if (m_look.isSelectable) Choose(GetKeyAt(index));
}

bool UITable::Release(const CellIndex& index, UIClick click) {
    const CellIndex pressed = std::exchange(m_pressed, {});
    if (index.row == kNone) return false;
    if (index == pressed) m_source.OnCellClicked(GetKeyAt(index), index.column, click);
    return true;
}

void UITable::OnLBtnDown(int x, int y) {
    Press(GetCellIndexAt(x, y));
    if (!IsLink(m_pressed)) Parent()->OnLBtnDown(x + m_x, y + m_y);
}

void UITable::OnLBtnUp(int x, int y) {
    if (!Release(GetCellIndexAt(x, y), UIClick::Left)) Parent()->OnLBtnUp(x + m_x, y + m_y);
}

void UITable::OnLBtnDblClk(int x, int y) {
    const CellIndex index = GetCellIndexAt(x, y);
    if (index.row != kNone) m_source.OnCellClicked(GetKeyAt(index), index.column, UIClick::Double);
}

void UITable::OnRBtnDown(int x, int y) { Press(GetCellIndexAt(x, y)); }

void UITable::OnRBtnUp(int x, int y) {
    if (!Release(GetCellIndexAt(x, y), UIClick::Right)) Parent()->OnRBtnUp(x + m_x, y + m_y);
}

void UITable::SetHovered(const CellIndex& index) {
    if (std::exchange(m_hovered, index) != index) Invalidate();
}

void UITable::ShowHeadingToolTip(int x) const {
    for (const UIColumn& column : m_look.columns) {
        const UITextArea& area = column.headingArea;
        if (x >= area.x && x < area.x + area.width)
            ShowCellToolTip(std::string(MsgStr(column.heading)), area, m_look.headingTop, false);
    }
}

void UITable::OnMouseHover(int x, int y) {
    if (y < m_look.top) ShowHeadingToolTip(x);
    SetHovered(GetCellIndexAt(x, y));
    const auto [row, column] = m_hovered;
    if (column != kNone)
        ShowCellToolTip(m_source.GetCell(GetEntryInRow(row), column), m_look.columns[column].area,
                        GetRowTop(row), IsLink(m_hovered));
}

// Removes the highlight of a cell when the cursor has left the table. There is one exception: if the player
// has pressed the mouse button beside a link and still holds it, the mouse counts as being on the parent
// window. Then the highlight stays as long as the cursor is on the cell.
void UITable::OnProcess() {
    const UIWindow* const hovered = g_windowMgr.Mouse().GetHovered();
    if (hovered == this || m_hovered == CellIndex{}) return;
    int left = 0, top = 0;
    GetGlobalCoor(left, top);
    const bool isHeld = hovered != nullptr && IsDescendantOf(hovered) &&
                        GetCellIndexAt(g_mouse.X() - left, g_mouse.Y() - top) == m_hovered;
    if (!isHeld) SetHovered({});
}

void UITable::OnMouseShape(int x, int y) { SetHandCursor(IsLink(GetCellIndexAt(x, y))); }

void UITable::OnWheel(int delta) { ScrollTo(m_firstRow + GetWheelRows(delta, m_look.rows)); }

int UITable::OnScroll(const UIScroll& scroll) {
    return ScrollTo(m_firstRow + scroll.ToRows(m_look.rows - 1));
}
