/*
 * Keeps rows of text, draws those in view from `m_firstRow` on, and handles their selection, tool
 * tips and scrolling. The wheel, the scroll bar, a selection out of view and added rows all lead
 * to `SetFirstRow`, which limits the position, moves the scroll bar and redraws. Changes to the
 * number of rows go through `UpdateScrollBar` first, which adapts the bar's range. Two variants
 * build on this: one holds a second text per row for its tool tips, and the other wraps long text
 * into rows before it adds them.
 */
#include "ui/controls/list_box.h"

#include <algorithm>
#include <cstdlib>

#include "render/fonts.h"
#include "session/items/item_info.h"
#include "ui/controls/control_look.h"
#include "ui/controls/scroll_bar.h"
#include "ui/text_split.h"

// --- Rows

void UIListBox::SetBackColor(TextColor color) {
    m_backColor = color;
    Invalidate();
}

void UIListBox::AddItem(const std::string& text) {
    m_items.push_back(text);
    UpdateScrollBar();
}

// The index must belong to an existing row. The number of rows stays the same, so the scroll bar
// needs no update.
void UIListBox::SetItem(int index, const std::string& text) {
    if (m_items[index] == text) return;
    m_items[index] = text;
    Invalidate();
}

void UIListBox::ClearItems() {
    m_items.clear();
    m_selected = -1;
    m_firstRow = 0;
    UpdateScrollBar();
}

void UIListBox::SetCurSel(int index) {
    // An index outside the list clears the selection.
    m_selected = index >= 0 && index < GetItemCount() ? index : -1;
    if (m_selected >= 0 && m_selected < m_firstRow) SetFirstRow(m_selected);
    // Scrolls just far enough to make the row the last visible one. With 5 visible rows, selecting
    // row 7 gives 7 - 5 + 1 = 3, so rows 3 to 7 are shown.
    if (m_selected >= m_firstRow + GetVisibleRows()) SetFirstRow(m_selected - GetVisibleRows() + 1);
    Invalidate();
}

// --- Scrolling

void UIListBox::SetFirstRow(int row) {
    // With 12 rows of which 5 are visible, the last possible first row is 7. If the rows all fit,
    // it is 0, and the list counts as being at its end.
    const int last = std::max(0, GetItemCount() - GetVisibleRows());
    m_firstRow = std::clamp(row, 0, last);
    m_isAtEnd = m_firstRow == last;
    if (m_scrollBar != nullptr) m_scrollBar->SetPos(m_firstRow);
    Invalidate();
}

int UIListBox::ScrollBy(int rows) {
    const int before = m_firstRow;
    SetFirstRow(m_firstRow + rows);
    // The difference is smaller than `rows` if the list reached one of its ends.
    return m_firstRow - before;
}

void UIListBox::UpdateScrollBar() {
    if (m_scrollBar != nullptr) {
        m_scrollBar->SetRange(GetItemCount() - GetVisibleRows(), GetVisibleRows(), GetItemCount());
        m_scrollBar->SetShow(HasScrollBar());
    }
    // `m_isAtEnd` still describes the position before the rows changed, because `SetFirstRow`
    // updates it later. So a list that was at its end stays there when a row is added. The number
    // of rows is too large as a position, but `SetFirstRow` limits it.
    SetFirstRow(m_followsEnd && m_isAtEnd ? GetItemCount() : m_firstRow);
}

int UIListBox::GetTextAreaWidth() const { return HasScrollBar() ? m_width - kScrollBarRoom : m_width; }

void UIListBox::OnCreate(int width, int height) {
    m_scrollBar = NewChild<UIScrollBar>(width - UIScrollBar::kThickness, 0, UIScrollBar::kThickness, height);
    m_scrollBar->SetShow(false);
}

void UIListBox::Resize(int width, int height) {
    UIWindow::Resize(width, height);
    if (m_scrollBar == nullptr) return;
    m_scrollBar->SetLength(height);
    m_scrollBar->Move(width - UIScrollBar::kThickness, 0);
    UpdateScrollBar();
}

// A list without a scroll bar leaves the wheel to the base class.
void UIListBox::OnWheel(int delta) {
    if (HasScrollBar())
        ScrollBy(GetWheelRows(delta, GetVisibleRows()));
    else
        UIWindow::OnWheel(delta);
}

// --- Selection

int UIListBox::GetRowAt(int y) const {
    const int row = m_firstRow + y / m_lineHeight;
    // The test for a negative `y` is needed because the division rounds towards zero: with a line
    // height of 16, -5 / 16 is 0 and would hit the first visible row. The space below the last row
    // gives -1.
    return y >= 0 && y < GetVisibleRows() * m_lineHeight && row < GetItemCount() ? row : -1;
}

void UIListBox::OnLBtnDown(int, int y) {
    // A click below the last row clears the selection.
    m_selected = GetRowAt(y);
    Invalidate();
}

void UIListBox::OnLBtnDblClk(int, int) {
    if (m_selected >= 0) SendCommandToParent(Id(), m_selected);
}

// In an empty list the upper limit is -1, so `SetCurSel` clears the selection. `std::clamp` must
// not be used here, as it requires that the lower limit isn't above the upper one.
void UIListBox::SelectNearestRow(int index) { SetCurSel(std::min(std::max(index, 0), GetItemCount() - 1)); }

int UIListBox::OnScroll(const UIScroll& scroll) { return ScrollBy(scroll.ToRows(GetVisibleRows())); }

// Without a selection, both keys choose the first row: Up limits -2 to 0, and Down goes from -1 to
// 0. At the ends of the list the selection stays.
void UIListBox::OnKeyCommand(UIKey key) {
    if (key == UIKey::Up)
        SetCurSel(std::max(m_selected - 1, 0));
    else if (key == UIKey::Down)
        SetCurSel(std::min(m_selected + 1, GetItemCount() - 1));
    else
        UIWindow::OnKeyCommand(key);
}

// --- Drawing

void UIListBox::OnDraw() {
    if (!m_isTransparent) FillBox(0, 0, m_width, m_height, m_backColor);
    const int end = std::min(m_firstRow + GetVisibleRows(), GetItemCount());
    for (int row = m_firstRow; row < end; ++row) {
        const int y = (row - m_firstRow) * m_lineHeight;
        // The bar is filled before the row is drawn, or it would cover the text.
        if (row == m_selected) FillBox(0, y, GetTextAreaWidth(), m_lineHeight, GetSelectionColor());
        DrawRow(row, y);
    }
}

// Shows a row in a tool tip if it is wider than the list.
void UIListBox::OnMouseHover(int, int y) {
    const int row = GetRowAt(y);
    if (row < 0 || row >= static_cast<int>(m_items.size())) return;
    const std::string& text = m_items[row];
    if (GetColoredTextWidth(text, 0, m_fontHeight) > GetTextAreaWidth() - kTextLeft)
        ShowToolTip(*this, RemoveColorCodes(text), kTextLeft, (row - m_firstRow) * m_lineHeight,
                    m_lineHeight);
}

void UIListBox::DrawRow(int row, int y) { DrawLine(y, m_items[row], kBlack); }

void UIListBox::DrawLine(int y, const std::string& text, TextColor color) {
    // If the letters are taller than the row, their upper edge is cut off, because that is the least visible
    // loss.
    const int room = m_lineHeight - GetTextHeight("A", 0, m_fontHeight);
    // In a row of 20 pixels, letters of 16 leave 4, so they are moved down by 2. In a row of 12
    // the rest is -4, and the smaller value -4 puts their lower edge on that of the row.
    DrawColoredString(kTextLeft, y + std::min(room / 2, room), text, 0, m_fontHeight, color);
}

// --- UIServerListBox

void UIServerListBox::AddItem(const std::string& text, const std::string& balloonText) {
    // Rows without a balloon text of their own get an empty one, so that both lists keep the same
    // indices. This must happen before the base class adds the new row.
    m_balloonTexts.resize(m_items.size());
    m_balloonTexts.push_back(balloonText);
    UIListBox::AddItem(text);
}

void UIServerListBox::ClearItems() {
    m_balloonTexts.clear();
    UIListBox::ClearItems();
}

void UIServerListBox::OnMouseHover(int, int y) {
    const int row = GetRowAt(y);
    if (row < 0 || row >= static_cast<int>(m_balloonTexts.size())) return;
    ShowToolTip(*this, m_balloonTexts[row], kTextLeft, (row - m_firstRow) * m_lineHeight, m_lineHeight);
}

// --- UITextViewer

namespace {

// If the text begins with "^nItemID^" and digits, removes these and sets `displayName` to the item's name.
// Otherwise returns false.
bool ConsumeItemLink(std::string_view& text, std::string& displayName) {
    constexpr std::string_view kLink = "^nItemID^";
    constexpr std::string_view kDigits = "0123456789ABCDEFabcdef";
    if (!text.starts_with(kLink)) return false;
    // If the digits reach the end of the text, the search returns `npos`, which is limited to the
    // size here.
    const std::size_t end = std::min(text.find_first_not_of(kDigits, kLink.size()), text.size());
    if (end == kLink.size()) return false;
    const std::string digits(text.substr(kLink.size(), end - kLink.size()));
    ItemInfo item;
    item.SetItemId(static_cast<int>(std::strtol(digits.c_str(), nullptr, 10)));
    displayName = item.GetItemName();
    text.remove_prefix(end);
    return true;
}

}  // namespace

// The name from an item link becomes a line of its own. The rest is cut into paragraphs, which are
// then wrapped to `width`. A line end that closes the text adds no empty line: "a\n" gives just
// "a".
std::vector<std::string> WrapViewerText(const std::string& text, int width, bool honoursLineEnds) {
    std::vector<std::string> lines;
    std::string_view rest = text;
    std::string displayName;
    if (ConsumeItemLink(rest, displayName)) lines.push_back(displayName);

    // The colour codes still active at the end of a paragraph are put before the next one, so that
    // a colour continues across line ends.
    std::string codes;
    while (!rest.empty()) {
        std::size_t end = honoursLineEnds ? rest.find_first_of("\r\n") : rest.npos;
        end = std::min(end, rest.size());
        std::string paragraph = codes + std::string(rest.substr(0, end));
        // This matters if line ends aren't honoured. Then the paragraph is the whole rest, and its
        // line ends become spaces.
        std::ranges::replace_if(paragraph, [](char c) { return c == '\r' || c == '\n'; }, ' ');
        // Don't wrap an empty line: `paragraph` may still contain colour codes from the line before.
        if (end == 0)
            lines.emplace_back();
        else
            for (std::string& line : SplitColoredTextByLength(paragraph, width))
                lines.push_back(std::move(line));
        codes = GetActiveCodes(paragraph);
        // After a carriage return, the line feeds that follow are skipped as part of the same line
        // end. So "a\r\nb" gives two lines, while "a\n\nb" gives three.
        const bool isReturn = end < rest.size() && rest[end] == '\r';
        rest.remove_prefix(std::min(end + 1, rest.size()));
        while (isReturn && rest.starts_with('\n')) rest.remove_prefix(1);
    }
    return lines;
}

void UITextViewer::OnCreate(int width, int height) {
    UIListBox::OnCreate(width, height);
    m_backColor = GetFaceColor();
}

void UITextViewer::AddText(const std::string& text, int width, bool honoursLineEnds) {
    // Room for the scroll bar is reserved even while it is hidden, so rows added earlier still fit
    // once it appears.
    const int room = std::max(m_width - kScrollBarRoom - kTextLeft, 1);
    for (const std::string& line : WrapViewerText(text, width, honoursLineEnds)) {
        // The lines are already wrapped by length. This second pass splits those that are still
        // too wide in pixels.
        const auto parts = SplitColoredTextByWidth(line, room, 0, m_fontHeight);
        // A line that yields no parts is still added, which keeps blank lines between paragraphs.
        if (parts.empty()) AddItem(line);
        for (const std::string& part : parts) AddItem(part);
    }
}

// Up and Down scroll the text by one row here and leave the selection as it is.
void UITextViewer::OnKeyCommand(UIKey key) {
    if (key == UIKey::Up || key == UIKey::Down)
        ScrollBy(key == UIKey::Up ? -1 : 1);
    else
        UIListBox::OnKeyCommand(key);
}
