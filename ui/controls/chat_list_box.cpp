/*
 * Keeps chat lines in two queues: whole ones in m_wholeLines and the visible rows, usually
 * wrapped, in m_lines. PushLine fills only the first, AddLine and AddChatLine only the second, so
 * a line that should show now and survive a new width needs both PushLine and AddChatLine. Rewrap
 * discards the rows and builds them again from the whole lines. Saving, drawing and the mouse work
 * on the rows.
 */
#include "ui/controls/chat_list_box.h"

#include <algorithm>

#include "platform/digest.h"
#include "platform/files.h"
#include "render/texts/text_encoding.h"
#include "ui/chat.h"
#include "ui/controls/control_look.h"
#include "ui/text_split.h"

namespace {

// Writes the four 32-bit numbers of a digest in base 36. Each has seven digits, the least significant first.
std::string MakeKeyValue(const std::array<std::uint8_t, 16>& digest) {
    // Seven digits hold any 32-bit number, since 36^7 is about 78 billion, while 36^6 is only
    // about 2.2 billion. A word of 37 becomes "1100000".
    constexpr std::string_view kDigits = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    std::string text;
    for (std::size_t i = 0; i < digest.size(); i += 4) {
        // Reads the bytes in little-endian order. The last one is converted first, because an int
        // can't hold a byte of 128 or more shifted by 24.
        std::uint32_t word = digest[i] | digest[i + 1] << 8 | digest[i + 2] << 16 |
                             static_cast<std::uint32_t>(digest[i + 3]) << 24;
        for (int digit = 0; digit < 7; ++digit, word /= kDigits.size())
            text += kDigits[word % kDigits.size()];
    }
    return text;
}

}  // namespace

UIChatHisBox::UIChatHisBox() {
    m_lineHeight = 14;
    m_isTransparent = true;
    m_followsEnd = true;
}

// --- Lines

void UIChatHisBox::PushLine(const std::string& text, TextColor color, const std::string& name) {
    m_wholeLines.push_back({text, color, name});
    if (m_wholeLines.size() > kMaxLines) m_wholeLines.pop_front();
}

void UIChatHisBox::AddLine(const std::string& text, TextColor color, const std::string& name) {
    m_lines.push_back({text, color, name});
    if (m_lines.size() > kMaxLines) {
        m_lines.pop_front();
        // Removing the front row moves the others up by one, so both indices follow to stay on the
        // same rows. If the selected row itself is removed, m_selected becomes -1.
        m_firstRow = std::max(m_firstRow - 1, 0);
        m_selected = std::max(m_selected - 1, -1);
    }
    UpdateScrollBar();
}

void UIChatHisBox::AddChatLine(const std::string& text, TextColor color, const std::string& name) {
    // Always leaves room for the scroll bar, because it may appear later.
    const int room = std::max(m_width - kScrollBarRoom - kTextLeft, 1);
    for (const std::string& line : SplitColoredTextByWidth(text, room, 0, m_fontHeight))
        AddLine(line, color, name);
}

// Wraps all lines again. If the player has scrolled up, about the same lines stay visible.
void UIChatHisBox::Rewrap() {
    const bool isAtEnd = IsAtEnd();
    // Taken before the rows are cleared. The count is at least 1 because it is a divisor below.
    const int before = std::max(GetItemCount(), 1), firstBefore = m_firstRow;
    // Calls the base version, because the override would also empty m_wholeLines, from which the
    // rows are rebuilt.
    UIListBox::ClearItems();
    m_lines.clear();
    for (const Line& line : m_wholeLines) AddChatLine(line.text, line.color, line.name);
    // Scales the first row to the new count and rounds: row 40 of 100 becomes (40 * 150 + 50) /
    // 100 = 60 of 150.
    if (!isAtEnd) SetFirstRow((firstBefore * GetItemCount() + before / 2) / before);
}

void UIChatHisBox::ResizeAndRewrap(int width, int height) {
    Resize(width, height);
    Rewrap();
}

void UIChatHisBox::CopyLinesFrom(const UIChatHisBox& other) {
    // Rows aren't copied, because this box may have another width and wraps the whole lines
    // itself.
    m_wholeLines = other.m_wholeLines;
    Rewrap();
}

void UIChatHisBox::ClearItems() {
    m_lines.clear();
    m_wholeLines.clear();
    UIListBox::ClearItems();
}

// --- Saving

std::string UIChatHisBox::GetLogText() const {
    std::string text;
    // Each wrapped row becomes a line of its own, so a long message takes several.
    for (const Line& line : m_lines) text += DecodeCharsetCodes(line.text) + "\r\n";
    return text;
}

bool UIChatHisBox::SaveToFile(const std::string& path) const {
    return platform::WriteWholeFile(path, GetLogText());
}

bool UIChatHisBox::SaveToFileWithHash(const std::string& path) const {
    const std::string text = GetLogText();
    // The digest covers the text up to its last line break, but not the key line itself.
    return platform::WriteWholeFile(path, text + "Key value:" + MakeKeyValue(platform::Md5(text)));
}

// --- Mouse and drawing

void UIChatHisBox::OnLBtnDown(int x, int y) {
    // The parent expects coordinates relative to itself, so this box's position is added.
    if (Parent() != nullptr) Parent()->OnLBtnDown(x + m_x, y + m_y);
}

void UIChatHisBox::OnRBtnUp(int x, int y) {
    if (Parent() != nullptr) Parent()->OnRBtnUp(x + m_x, y + m_y);
}

void UIChatHisBox::OnLBtnDblClk(int, int y) {
    const int row = GetRowAt(y);
    if (row >= 0 && !m_lines[row].name.empty()) GetChat().SetWhisperTarget(m_lines[row].name);
}

void UIChatHisBox::DrawRow(int row, int y) { DrawLine(y, m_lines[row].text, m_lines[row].color); }

void UIMemberListBox::OnMouseHover(int, int y) {
    const int row = GetRowAt(y);
    if (row < 0 || GetTextWidth(m_lines[row].text) <= GetTextAreaWidth() - kTextLeft) return;
    // Places the tip at the row: for row 5 with first row 3 and a line height of 14, y is 28.
    ShowToolTip(*this, m_lines[row].text, kTextLeft, (row - m_firstRow) * m_lineHeight, m_lineHeight);
}

// A right press does what a left one does in the list, so the row is selected before the release
// asks the parent for the menu.
void UIMemberListBox::OnRBtnDown(int x, int y) { UIListBox::OnLBtnDown(x, y); }

void UIMemberListBox::OnRBtnUp(int, int) {
    if (Parent() != nullptr) Parent()->OnMenuRequested(-1);
}
