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
constexpr int kBoxInset = 3;                     // of a heading, in a grid
constexpr int kGridLeft = 4, kGridMargins = 22;  // left and right of a grid

// Its letters lie on those that they repeat.
void ShowTipOver(const UITable& table, const std::string& text, int x, int y) {
    constexpr int kLeftMargin = 6, kTopMargin = 2;
    table.GetGlobalCoor(x, y);
    if (CMode* const mode = g_modeMgr.GetCurrent())
        mode->ShowBalloonText(text, x - kLeftMargin, y - kTopMargin);
}

}  // namespace

TextColor UITableRows::GetBoxColor(int) const { return FaceColor(); }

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

// --- Entries and rows

void UITable::Refresh() {
    ScrollTo(m_firstRow);
    Invalidate();
}

int UITable::ScrollTo(int row) {
    if (m_scrollBar == nullptr) return 0;
    const int before = std::exchange(m_firstRow, row);
    m_scrollBar->SetShow(m_scrollBar->SetRows(m_firstRow, m_look.rows, m_rows.CountEntries()));
    if (m_firstRow != before) Invalidate();
    return m_firstRow - before;
}

int UITable::GetEntryInRow(int row) const {
    const int entry = m_firstRow + row;
    return row >= 0 && row < m_look.rows && entry < m_rows.CountEntries() ? entry : kNone;
}

int UITable::GetHoveredRow() const { return GetEntryInRow(m_hovered.row) == kNone ? kNone : m_hovered.row; }

void UITable::Choose(int key) {
    if (std::exchange(m_chosen, key) != key) Invalidate();
}

bool UITable::IsOnText(int entry, int column, int x, int y) const {
    const UICell cell = m_rows.GetCell(entry, column);
    const UITextRoom& room = m_look.columns[column].room;
    y -= room.y;
    if (cell.text.empty()) return y >= 0 && y < room.width;
    const std::vector<Line> lines = FitCell(cell, room);
    const int line = y / kLineHeight;
    if (y < 0 || line >= std::ssize(lines)) return false;
    const int end = lines[line].x + GetTextWidth(lines[line].text, 0, room.fontHeight);
    return x >= lines[line].x && x < end;
}

// Where several texts stand one below the other, the nearest.
UITable::Place UITable::GetPlaceAt(int x, int y) const {
    const int row = y < m_look.top ? kNone : (y - m_look.top) / m_look.pitch;
    if (GetEntryInRow(row) == kNone) return {};
    Place place{row};
    int nearest = std::numeric_limits<int>::max();
    for (int column = 0; column < std::ssize(m_look.columns); ++column) {
        const UITextRoom& room = m_look.columns[column].room;
        const int distance = std::abs(GetRowTop(row) + room.y + kLineHeight / 2 - y);
        if (x < room.x || x >= room.x + room.width || distance >= nearest) continue;
        nearest = distance;
        place.column = column;
    }
    const bool isTextAsked = place.column != kNone && m_look.columns[place.column].link == UILink::Text;
    if (isTextAsked && !IsOnText(m_firstRow + row, place.column, x, y - GetRowTop(row))) place.column = kNone;
    return place;
}

int UITable::GetKeyAt(const Place& place) const {
    const int entry = GetEntryInRow(place.row);
    return entry == kNone ? kNone : m_rows.GetKey(entry);
}

bool UITable::IsLink(const Place& place) const {
    const int entry = GetEntryInRow(place.row);
    if (entry == kNone || place.column == kNone || m_look.columns[place.column].link == UILink::None)
        return false;
    const UICell cell = m_rows.GetCell(entry, place.column);
    return !cell.text.empty() || !cell.hint.empty();
}

// --- Drawing

std::vector<UITable::Line> UITable::FitCell(const UICell& cell, const UITextRoom& room) const {
    const int width = room.width - cell.taken;
    std::vector<std::string> texts{WithoutColorCodes(cell.text)};
    if (m_look.wrapsTexts && GetTextWidth(texts[0]) > width) {
        std::string first = SplitColoredTextByWidth(texts[0], width).front();
        texts.push_back(GetCodesInForce(first) + texts[0].substr(first.size()));
        first.erase(first.find_last_not_of(' ') + 1);  // the blank between both lines needs no room
        texts[0] = std::move(first);
    }
    std::vector<Line> lines;
    for (const std::string& text : texts) {
        const std::string shown = GetShortenedText(text, width, 0, room.fontHeight);
        const int free = room.isCentred ? width - GetTextWidth(shown, 0, room.fontHeight) : 0;
        lines.push_back({room.x + free / 2, shown, shown != text});
    }
    return lines;
}

void UITable::DrawCell(const UICell& cell, const UITextRoom& room, int y, TextColor color) {
    for (const Line& line : FitCell(cell, room)) {
        DrawString(line.x, y + room.y, line.text, 0, room.fontHeight, color);
        y += kLineHeight;
    }
}

// Also of a text that isn't cut, where the window wants that.
void UITable::TellCell(const UICell& cell, const UITextRoom& room, int y, bool isAlwaysTold) const {
    const std::vector<Line> lines = FitCell(cell, room);
    if (!isAlwaysTold && cell.hint.empty() && std::ranges::none_of(lines, &Line::isCut)) return;
    const std::string& text = cell.hint.empty() ? cell.text : cell.hint;
    if (m_look.hasTipsInRows)
        return ShowTipOver(*this, text, cell.text.empty() ? room.x + room.width : lines.front().x,
                           y + room.y);
    ShowToolTip(*this, text, lines.front().x, y + room.y, kLineHeight * static_cast<int>(lines.size()));
}

void UITable::DrawBoxes(int y, TextColor color) {
    int right = kGridLeft + m_width - kGridMargins;
    for (auto column = m_look.columns.rbegin(); column != m_look.columns.rend(); ++column) {
        const int left = column->headingRoom.x - kBoxInset;
        FillBox(left, y, right - 1 - left, m_look.pitch - 1, color);
        right = left;
    }
}

void UITable::DrawHeadings() {
    for (const UIColumn& column : m_look.columns) {
        if (column.heading == kNoText) continue;
        DrawCell(std::string(MsgStr(column.heading)), column.headingRoom, m_look.headingTop, kBlack);
    }
}

void UITable::DrawRow(int row) {
    const int entry = GetEntryInRow(row), y = GetRowTop(row);
    if (m_look.hasGrid)
        DrawBoxes(y, entry == kNone    ? FaceColor()
                     : IsChosen(entry) ? ChosenColor()
                                       : m_rows.GetBoxColor(entry));
    if (entry == kNone) return;
    m_rows.DrawEntry(*this, entry, y);
    for (int column = 0; column < std::ssize(m_look.columns); ++column) {
        const UITextRoom& room = m_look.columns[column].room;
        if (room.width == 0) continue;
        const UICell cell = m_rows.GetCell(entry, column);
        const bool isLit = m_hovered == Place{row, column} && IsLink(m_hovered);
        DrawCell(cell, room, y, isLit ? m_look.hoveredLink : cell.color);
    }
}

void UITable::OnDraw() {
    if (m_look.hasGrid) {
        const int height = m_look.pitch * (m_look.rows + 1) + 1;
        FillBox(kGridLeft, m_look.headingTop - 1, m_width - kGridMargins, height, LineColor());
        DrawBoxes(m_look.headingTop, FaceColor());
    }
    DrawHeadings();
    for (int row = 0; row < m_look.rows; ++row) DrawRow(row);
}

// --- The mouse. What the table has no use for is its window's.

void UITable::Press(const Place& place) {
    m_pressed = place;
    if (m_look.isChosenFrom) Choose(GetKeyAt(place));
}

bool UITable::Release(const Place& place, UIClick click) {
    const Place pressed = std::exchange(m_pressed, {});
    if (place.row == kNone) return false;
    if (place == pressed) m_rows.OnCell(GetKeyAt(place), place.column, click);
    return true;
}

void UITable::OnLBtnDown(int x, int y) {
    Press(GetPlaceAt(x, y));
    if (!IsLink(m_pressed)) Parent()->OnLBtnDown(x + m_x, y + m_y);
}

void UITable::OnLBtnUp(int x, int y) {
    if (!Release(GetPlaceAt(x, y), UIClick::Left)) Parent()->OnLBtnUp(x + m_x, y + m_y);
}

void UITable::OnLBtnDblClk(int x, int y) {
    const Place place = GetPlaceAt(x, y);
    if (place.row != kNone) m_rows.OnCell(GetKeyAt(place), place.column, UIClick::Double);
}

void UITable::OnRBtnDown(int x, int y) { Press(GetPlaceAt(x, y)); }

void UITable::OnRBtnUp(int x, int y) {
    if (!Release(GetPlaceAt(x, y), UIClick::Right)) Parent()->OnRBtnUp(x + m_x, y + m_y);
}

void UITable::SetHovered(const Place& place) {
    if (std::exchange(m_hovered, place) != place) Invalidate();
}

void UITable::TellHeading(int x) const {
    for (const UIColumn& column : m_look.columns) {
        const UITextRoom& room = column.headingRoom;
        if (x >= room.x && x < room.x + room.width)
            TellCell(std::string(MsgStr(column.heading)), room, m_look.headingTop, false);
    }
}

void UITable::OnMouseHover(int x, int y) {
    if (y < m_look.top) TellHeading(x);
    SetHovered(GetPlaceAt(x, y));
    const auto [row, column] = m_hovered;
    if (column != kNone)
        TellCell(m_rows.GetCell(GetEntryInRow(row), column), m_look.columns[column].room, GetRowTop(row),
                 IsLink(m_hovered));
}

// A press beside the links takes hold of the whole window, and yet the cursor stays on its row.
void UITable::OnProcess() {
    const UIWindow* const hovered = g_windowMgr.Mouse().GetHovered();
    if (hovered == this || m_hovered == Place{}) return;
    int left = 0, top = 0;
    GetGlobalCoor(left, top);
    const bool isHeld = hovered != nullptr && IsDescendantOf(hovered) &&
                        GetPlaceAt(g_mouse.X() - left, g_mouse.Y() - top) == m_hovered;
    if (!isHeld) SetHovered({});
}

void UITable::OnMouseShape(int x, int y) { ShowClickable(IsLink(GetPlaceAt(x, y))); }

void UITable::OnWheel(int delta) { ScrollTo(m_firstRow + GetWheelRows(delta, m_look.rows)); }

int UITable::OnScroll(const UIScroll& scroll) { return ScrollTo(m_firstRow + scroll.Rows(m_look.rows - 1)); }
