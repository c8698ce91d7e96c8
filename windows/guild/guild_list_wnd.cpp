/*
 * Draws a page as a table and handles choosing, scrolling and tooltips in it. A derived class
 * supplies the entries, their keys and their cell texts; this code maps visible rows to entries by
 * adding `m_firstRow`. Drawing and hovering take their texts from the same two steps,
 * `GetCellInRow` and `SplitCell`, so a tooltip appears just where the drawn text had to be cut.
 * Scrolling goes through `ScrollTo`, which also updates the scroll bar.
 */
#include "windows/guild/guild_list_wnd.h"

#include <utility>

#include "render/texts/msg_strings.h"
#include "ui/controls/control_look.h"
#include "ui/controls/scroll_bar.h"
#include "ui/text_split.h"

namespace {

constexpr int kLeft = 5, kTop = 46;  // of the headings
constexpr int kTextTop = 2;          // in a row
constexpr int kLineHeight = 14;

}  // namespace

void UIGuildListWnd::OnCreate(int width, int height) {
    UIGuildWnd::OnCreate(width, height);
    // The scroll bar must exist before `ScrollTo`, which uses it without a check.
    m_scrollBar =
        NewChild<UIScrollBar>(width - 15, m_table.barTop, UIScrollBar::kThickness, height - m_table.barCut);
    ScrollTo(0);
}

// --- Entries and rows

int UIGuildListWnd::GetRowTop(int row) const { return kTop + m_table.pitch * (row + 1); }

int UIGuildListWnd::GetEntryInRow(int row) const {
    const int entry = m_firstRow + row;
    return row >= 0 && row < m_table.visibleRows && entry < CountEntries() ? entry : kNone;
}

int UIGuildListWnd::GetRowAt(int x, int y) const {
    // The test of y must come before the division, which rounds towards zero: with a pitch of 20,
    // a point 6 pixels above the first entry would give -6 / 20 = 0, the first row. A point below
    // the table gives a row that `GetEntryInRow` rejects.
    if (x <= 3 || x > m_width - 14 || y < GetRowTop(0)) return -1;
    return (y - GetRowTop(0)) / m_table.pitch;
}

void UIGuildListWnd::Select(int entry) {
    // The key is kept instead of the index, so the highlight stays with its entry when others are
    // added or removed, provided that `GetKey` is overridden with a lasting key.
    const int key = entry == kNone ? kNone : GetKey(entry);
    if (std::exchange(m_selected, key) != key) Invalidate();
}

void UIGuildListWnd::SelectAt(int x, int y) { Select(GetEntryInRow(GetRowAt(x, y))); }

int UIGuildListWnd::ScrollTo(int row) {
    const int before = std::exchange(m_firstRow, row);
    m_scrollBar->SetShow(m_scrollBar->SetRows(m_firstRow, m_table.visibleRows, CountEntries()));
    if (m_firstRow != before) Invalidate();
    return m_firstRow - before;
}

void UIGuildListWnd::Refresh() {
    // Scrolling to the same row looks idle, but it passes the new number of entries to the scroll
    // bar.
    ScrollTo(m_firstRow);
    UIGuildWnd::Refresh();
}

// --- Drawing

int UIGuildListWnd::GetTextRoom(int column) const {
    const GuildColumn& look = m_table.columns[column];
    return look.width - look.inset;
}

UIGuildListWnd::Cell UIGuildListWnd::GetCellInRow(int row, int column) const {
    const auto& [width, heading, inset] = m_table.columns[column];
    constexpr int kHeadingInset = 3;
    if (row == kHeadings) return {MsgStr(heading), kHeadingInset, width - kHeadingInset};
    const int entry = GetEntryInRow(row);
    return {entry == kNone ? std::string() : GetCell(entry, column), inset, GetTextRoom(column)};
}

std::uint32_t UIGuildListWnd::FaceOfRows() { return FaceColor(); }

// What is too long for a cell goes on in a second line, where the rows are high enough.
UIGuildListWnd::CellText UIGuildListWnd::SplitCell(const std::string& text, int room) const {
    // Two lines need a pitch of at least 29. The second line starts with the color codes still in
    // force at the end of the first, so that it goes on in the same color.
    if (m_table.pitch <= 2 * kLineHeight || GetTextWidth(text) <= room) return {text, {}};
    const std::string line = SplitColoredTextByWidth(text, room).front();
    return {line, GetCodesInForce(line) + text.substr(line.size())};
}

void UIGuildListWnd::DrawCell(int x, int y, const std::string& text, int room) {
    const CellText lines = SplitCell(text, room);
    DrawString(x, y, GetShortenedText(lines.first, room));
    if (!lines.second.empty()) DrawString(x, y + kLineHeight, GetShortenedText(lines.second, room));
}

void UIGuildListWnd::DrawRow(int row, int entry) {
    // Headings and empty rows have the entry -1, for which `GetKey` must not be called.
    const bool isSelected = entry >= 0 && GetKey(entry) == m_selected;
    const int y = GetRowTop(row), height = m_table.pitch - 1;
    const std::uint32_t color = isSelected ? ChosenColor() : entry >= 0 ? GetRowColor(entry) : FaceOfRows();
    int x = kLeft;
    for (int column = 0; column < std::ssize(m_table.columns); ++column) {
        const int width = m_table.columns[column].width;
        FillBox(x, y, width, height, color);
        const auto [text, inset, room] = GetCellInRow(row, column);
        if (!text.empty()) DrawCell(x + inset, y + kTextTop, text, room);
        x += width + 1;
    }
    if (entry >= 0) DrawEntry(entry, y);
}

void UIGuildListWnd::OnDraw() {
    UIGuildWnd::OnDraw();
    // This box is the grid: the cells drawn over it leave one pixel free between them, where its
    // color stays visible. The extra row is for the headings.
    FillBox(kLeft - 1, kTop - 1, m_width - 22, m_table.pitch * (m_table.visibleRows + 1) + 1, LineColor());
    for (int row = kHeadings; row < m_table.visibleRows; ++row) DrawRow(row, GetEntryInRow(row));
}

// --- The mouse

void UIGuildListWnd::OnLBtnDown(int x, int y) {
    UIGuildWnd::OnLBtnDown(x, y);
    // A click above the table keeps the selection. One on the headings or an empty row clears it,
    // because no entry is found there.
    if (y > GetRowTop(kHeadings)) SelectAt(x, y);
}

void UIGuildListWnd::OnMouseHover(int x, int y) {
    if (y < GetRowTop(kHeadings)) return;
    const int row = y < GetRowTop(0) ? kHeadings : GetRowAt(x, y);
    int left = kLeft;
    for (int column = 0; column < std::ssize(m_table.columns); ++column) {
        const int width = m_table.columns[column].width;
        if (x >= left && x < left + width) {
            const auto [text, inset, room] = GetCellInRow(row, column);
            const CellText lines = SplitCell(text, room);
            if (GetTextWidth(lines.first) > room || GetTextWidth(lines.second) > room)
                ShowToolTip(*this, text, left, GetRowTop(row), m_table.pitch);
        }
        left += width + 1;
    }
}

void UIGuildListWnd::OnWheel(int delta) { ScrollTo(m_firstRow + GetWheelRows(delta, m_table.visibleRows)); }

int UIGuildListWnd::OnScroll(const UIScroll& scroll) {
    return ScrollTo(m_firstRow + scroll.Rows(m_table.visibleRows - 1));
}
