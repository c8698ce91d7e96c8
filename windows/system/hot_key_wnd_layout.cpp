// The layout of the window for key bindings: two columns of rows per page, and several pages if necessary.
#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/hot_keys.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/tab.h"
#include "ui/focus.h"
#include "ui/window_mgr.h"
#include "windows/system/hot_key_wnd.h"

namespace {

// A page holds 36 functions: rows 0 to 17 fill the left column, rows 18 to 35 the right one. Row
// numbers in this file count from the top of the current page, not from the start of the tab.
constexpr int kRowsPerColumn = 18, kRowsPerPage = 2 * kRowsPerColumn;
constexpr int kRowHeight = 20, kKeyWidth = 80, kRowWidth = 215, kSideMargin = 3;
constexpr int kTabTop = UIFrameWnd::kTitleHeight + 3, kListTop = UIFrameWnd::kTitleHeight + 23;
constexpr TextColor kLine = Rgb(0xc0, 0xc0, 0xc0), kKeyCell = Rgb(0xfe, 255, 0xdf),
                    kChosen = Rgb(255, 0xe1, 0xe1);

// Both columns share the same heights: row 20 gives 20 % 18 = 2, so it lies 40 pixels below
// kListTop, beside row 2.
int GetRowY(int row) { return kListTop + row % kRowsPerColumn * kRowHeight; }

}  // namespace

void UIHotKeyWnd::OnCreate(int width, int height) {
    AddBaseButton();
    AddCloseButton();
    auto balloon = std::make_unique<UITransBalloonText>();
    balloon->Create(width, 20);
    balloon->SetShow(false);
    // The hint is a separate window in the window manager, not a child, so it doesn't move with
    // this one and can disappear before it. That is why Move places it again and later uses check
    // m_balloon for null.
    m_balloon = g_windowMgr.AddWindow(std::move(balloon));
    m_balloon->SetOwner(this);

    auto tabs = std::make_unique<UITabControl>();
    // The tabs are 23 - 3 - 3 = 17 pixels high, which leaves a strip of 3 pixels above the list.
    // DrawFrame continues the side lines through it.
    tabs->Setup({.isFilled = false, .tabHeight = kListTop - kTabTop - 3, .textPadding = 20});
    tabs->Move(kSideMargin, kTabTop);
    for (const TextId name : {kTextSkillBarKeys, kTextInterfaceKeys, kTextEmotionKeys})
        tabs->AddTab(MsgStr(name));
    m_tabs = AddChild(std::move(tabs));

    constexpr struct {
        const char* name;
        int id, x;  // If `x` is negative, it is relative to the right edge.
    } kButtons[] = {{"btn_reset", kReset, 5},
                    {"btn_ok", kIdOk, -139},
                    {"btn_cancel", kIdCancel, -92},
                    {"btn_close", kIdClose, -46}};
    for (const auto& [name, id, x] : kButtons)
        AddBitmapButton(this, id, x < 0 ? width + x : x, height - 25, std::string("유저인터페이스\\") + name);
    m_chatModeCheck = NewChild<UICheckBox>(80, height - 22, 150, 12);
    m_chatModeCheck->SetName(MsgStr(kTextChatModeKey));
    m_chatModeCheck->SetCheckState(g_session.m_options.canHideChatInput);
    const auto addArrow = [&](int id, int x, const std::string& side, TextId toolTip) {
        const std::string name = "유저인터페이스\\basic_interface\\arw_" + side + ".bmp";
        return AddBitmapButton(this, id, x, 25, name, name, name, MsgStr(toolTip));
    };
    m_prevPageButton = addArrow(kPreviousPage, width - 80, "left", kTextPrevious);
    m_nextPageButton = addArrow(kNextPage, width - 20, "right", kTextNext);
    // Must come after the arrows are created, because it ends in UpdatePageButtons, which uses
    // both without a check.
    ShowTab(0);
    g_windowMgr.Focus().Set(this);
}

// --- Tabs and pages

int UIHotKeyWnd::CountPages() const {
    // Rounds up: 36 functions need one page, 37 need two. An empty tab still counts as one page,
    // so that the upper limit in TurnPage never falls below 0.
    return std::max(1, (static_cast<int>(m_shownKeys.size()) + kRowsPerPage - 1) / kRowsPerPage);
}

int UIHotKeyWnd::CountRows() const {
    // With 40 functions, page 0 has 36 rows and page 1 has the remaining 4.
    return std::min(static_cast<int>(m_shownKeys.size()) - m_page * kRowsPerPage, kRowsPerPage);
}

int UIHotKeyWnd::GetSelectedIndex() const {
    if (m_selectedRow < 0) return -1;
    // Row 4 on page 1 is entry 1 * 36 + 4 = 40 of the tab's list. The result is the function's
    // index for GetHotKey, which can differ from that position because ShowTab skips entries.
    return m_shownKeys[m_page * kRowsPerPage + m_selectedRow];
}

// Lists the functions of the tab. Those without a description can't be bound.
void UIHotKeyWnd::ShowTab(int tab) {
    m_tab = tab;
    m_shownKeys.clear();
    for (int position = 0; position < CountHotKeys(tab); ++position) {
        const int index = GetHotKeyIndex(tab, position);
        if (index >= 0 && !GetHotKey(tab, index).description.empty()) m_shownKeys.push_back(index);
    }
    // Goes back to the first page. The list must be filled before this, because the page count
    // depends on it. Changes in m_editedKeys are kept when the tab changes.
    TurnPage(-m_page);
}

void UIHotKeyWnd::TurnPage(int by) {
    m_page = std::clamp(m_page + by, 0, CountPages() - 1);
    // A row number is only valid on its own page, so keeping it could select another function or
    // reach past the end of the list.
    m_selectedRow = -1;
    PlaceHint();
    UpdatePageButtons();
}

void UIHotKeyWnd::UpdatePageButtons() {
    m_prevPageButton->SetShow(m_page > 0);
    m_nextPageButton->SetShow(m_page < CountPages() - 1);
    Invalidate();
}

// --- Selecting a row

int UIHotKeyWnd::HitTestRow(int x, int y) const {
    // The check against kListTop must precede the division, which rounds towards zero: 5 pixels
    // above the list, -5 / 20 would give row 0.
    if (x < kSideMargin || x > m_width - kSideMargin || y < kListTop) return -1;
    const int row = (y - kListTop) / kRowHeight;
    if (row >= kRowsPerColumn) return -1;
    const int shown = x > m_width / 2 ? row + kRowsPerColumn : row;
    // Rejects the empty places after the last function, so a selected row always has an entry in
    // m_shownKeys.
    return shown < CountRows() ? shown : -1;
}

void UIHotKeyWnd::OnLBtnDown(int x, int y) {
    if (y < kTitleHeight) UIFrameWnd::OnLBtnDown(x, y);
    // A click outside the rows, also one on the title bar, gives -1 and removes the selection.
    // ShowHint then hides the hint through PlaceHint.
    m_selectedRow = HitTestRow(x, y);
    ShowHint(kTextPressShortcutKey, kWhite);
    Invalidate();
}

// If the focus has moved elsewhere, the row is deselected, because this window doesn't get the keys any more.
// A message box takes the focus only for a moment.
void UIHotKeyWnd::OnProcess() {
    if (m_selectedRow < 0 || g_windowMgr.IsModalOpen() || g_windowMgr.Focus().GetHolder() == this) return;
    m_selectedRow = -1;
    PlaceHint();
    Invalidate();
}

void UIHotKeyWnd::Move(int x, int y) {
    UIFrameWnd::Move(x, y);
    PlaceHint();
}

void UIHotKeyWnd::ShowHint(TextId text, TextColor color) {
    if (m_balloon == nullptr) return;
    m_balloon->SetColoredText(MsgStr(text), color);
    PlaceHint();
    Invalidate();
    if (m_selectedRow >= 0) g_windowMgr.MoveToTop(m_balloon);
}

// Places the hint above the selected row, centred in the window.
void UIHotKeyWnd::PlaceHint() {
    if (m_balloon == nullptr) return;
    m_balloon->SetShow(m_selectedRow >= 0);
    if (m_selectedRow < 0) return;
    // The maximum keeps the limits of the clamp in order if the hint is wider than the screen.
    // With a screen of 1024 and a hint of 200 pixels, the hint's left edge can be at most 824.
    const int room = std::max(0, g_windowMgr.ScreenWidth() - m_balloon->Width());
    // The hint uses screen coordinates, hence m_x and m_y. For the top row of a column it starts
    // at kTabTop, so it covers part of the tabs.
    m_balloon->Move(std::clamp(m_x + (m_width - m_balloon->Width()) / 2, 0, room),
                    m_y + GetRowY(m_selectedRow) - kRowHeight);
}

// --- Drawing

void UIHotKeyWnd::OnDraw() {
    const int top = DrawTitleBar(true, MsgStr(kTextHotKeySettings));
    if (IsMinimized()) return;
    DrawBackground(top);
    const int bottom = m_height - DrawButtonBar(2);
    for (int row = 0; row < CountRows(); ++row) DrawRow(row);
    // Comes after the rows, so that the frame and the middle line are drawn over their edges.
    DrawFrame(bottom);
    if (CountPages() > 1) DrawPageNumber();
    if (m_selectedRow < 0 || m_balloon == nullptr) return;
    // The hint is transparent. This background makes it readable.
    FillBox(m_balloon->X() - m_x, m_balloon->Y() - m_y, m_balloon->Width(), m_balloon->Height(), kWhite);
}

void UIHotKeyWnd::DrawRow(int row) {
    const bool isLeft = row < kRowsPerColumn;
    const int middle = m_width / 2, x = isLeft ? kSideMargin : middle, y = GetRowY(row);
    const int keyX = isLeft ? middle - kKeyWidth : m_width - kSideMargin - kKeyWidth;
    // In a window 436 pixels wide, the middle is 218 and a label gets 218 - 3 - 80 = 135 pixels.
    // Label and key cell together then fill the 215 pixels of kRowWidth.
    const int labelWidth = middle - kSideMargin - kKeyWidth;
    // Takes the edited binding if there is one, so a change is visible before it is saved.
    const HotKeyInfo binding = GetHotKeyEntry(m_tab, m_shownKeys[m_page * kRowsPerPage + row]);
    if (row == m_selectedRow) FillBox(x + 1, y, labelWidth, kRowHeight - 1, kChosen);
    FillBox(keyX, y, kKeyWidth, kRowHeight - 1, kKeyCell);
    FillBox(x, y + kRowHeight - 1, kRowWidth, 1, kLine);
    FillBox(keyX - 1, y, 1, kRowHeight, kLine);
    const auto centre = [&](const std::string& text, int left, int width) {
        // A text 40 pixels wide in a cell of 80 starts at 20. One that is too wide starts at 1 and
        // has the rest of the cell as its limit.
        const int inset = std::max(1, (width - GetTextWidth(text)) / 2);
        DrawStringInWidth(left + inset, y + 5, width - inset, text);
    };
    centre(binding.description, x, labelWidth);
    // A key code without a name still counts as bound, so it gets a different text from a function
    // without a key.
    const TextId unknown = binding.keyCode != 0 ? kTextUnnamedKey : kTextNotAssigned;
    centre(binding.command.empty() ? MsgStr(unknown) : binding.command, keyX, kKeyWidth);
}

void UIHotKeyWnd::DrawFrame(int bottom) {
    const int right = m_width - kSideMargin - 1, tabsEnd = m_tabs->X() + m_tabs->Width();
    DrawBox(kSideMargin, kListTop, m_width - 2 * kSideMargin, bottom - kListTop, kLine);
    FillBox(m_width / 2, kListTop, 1, bottom - kListTop, kLine);
    for (const int x : {kSideMargin, right}) FillBox(x, kListTop - 3, 1, 3, kLine);
    // Draws the list's upper line only to the right of the tabs, so it doesn't cross them.
    FillBox(tabsEnd, kListTop - 4, right - tabsEnd + 1, 1, kLine);
}

void UIHotKeyWnd::DrawPageNumber() {
    constexpr int kFontHeight = 11;
    const std::string page = std::to_string(m_page + 1), count = " / " + std::to_string(CountPages());
    const int pageWidth = GetTextWidth(page, 0, kFontHeight);
    // Centres both parts together around 45 pixels from the right edge, between the arrows. Widths
    // of 20 and 30 start at m_width - 70. They are drawn separately because their colours differ.
    const int x = m_width - 45 - (pageWidth + GetTextWidth(count, 0, kFontHeight)) / 2;
    DrawStringOutline(x, 25, page, Rgb(255, 0x3c, 0x7f), kWhite, 0, kFontHeight);
    DrawStringOutline(x + pageWidth, 25, count, Rgb(0x66, 0x66, 0x66), kWhite, 0, kFontHeight);
}
