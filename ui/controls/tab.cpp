/*
 * Implements two kinds of tabs that report a click to the parent through `OnTab`. `UITab` divides
 * its height evenly among its tabs, while `UITabControl` stores a width for each name and adds
 * these up to find positions. Call `Setup` before adding tabs, because the stored widths include
 * the padding of the style. Dragging a tab off and renaming it are optional, and depend on whether
 * the style has the callbacks.
 */
#include "ui/controls/tab.h"

#include <algorithm>
#include <cstdlib>

#include "core/bitmap_res.h"
#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "ui/controls/control_look.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"

// --- UITab

void UITab::SetCount(int count) {
    // At least one tab must remain: the count is a divisor, and the last index is the upper bound
    // when clamping.
    m_count = std::max(count, 1);
    m_current = std::min(m_current, m_count - 1);
    Invalidate();
}

void UITab::SetStyle(Style style) {
    m_style = style;
    Invalidate();
}

void UITab::SetToolTip(int tab, const std::string& text) {
    // Tabs that are skipped over get empty texts.
    if (tab >= static_cast<int>(m_toolTips.size())) m_toolTips.resize(tab + 1);
    m_toolTips[tab] = text;
}

int UITab::GetTabAt(int y) const {
    // With 3 tabs and a height of 90, y = 45 gives 135 / 90 = 1. The clamp catches positions
    // outside the control.
    return m_height <= 0 ? 0 : std::clamp(y * m_count / m_height, 0, m_count - 1);
}

void UITab::OnLBtnDown(int, int y) {
    const int tab = GetTabAt(y);
    // Selects first, so that the parent already gets the new tab from `GetCurTab`.
    Choose(tab);
    if (Parent() != nullptr) Parent()->OnTab(tab);
}

void UITab::OnMouseHover(int, int y) {
    const int tab = GetTabAt(y);
    if (tab < static_cast<int>(m_toolTips.size()))
        ShowToolTip(*this, m_toolTips[tab], 0, tab * m_height / m_count, m_height / m_count);
}

void UITab::Choose(int tab) {
    m_current = std::clamp(tab, 0, m_count - 1);
    Invalidate();
}

void UITab::OnDraw() {
    const char* name = m_style == kItems      ? "item"
                       : m_style == kCommands ? "cmd"
                       : m_style == kStorage  ? "store"
                                              : "quest";
    // One bitmap shows the whole column with one tab selected. Its number counts from 1, so the
    // first tab of `kCommands` uses `tab_cmd_01.bmp`.
    const std::string picture =
        FormatString("유저인터페이스\\basic_interface\\tab_%s_%02d.bmp", name, m_current + 1);
    if (const CBitmapRes* column = GetUIBitmap(picture)) {
        DrawBitmap(0, 0, column);
        return;
    }
    for (int tab = 0; tab < m_count; ++tab) {
        // Both edges come from the same formula, so rounding leaves no gaps: a height of 100 is
        // divided at 0, 33, 66 and 100.
        const int top = tab * m_height / m_count, bottom = (tab + 1) * m_height / m_count;
        DrawButtonBox(*this, 0, top, m_width, bottom - top, tab == m_current);
    }
}

// --- UITabControl

void UITabControl::Setup(const UITabStyle& style) {
    m_style = style;
    Create(0, style.tabHeight);
}

int UITabControl::MeasureTab(const std::string& name) const {
    return GetTextWidth(name) + m_style.textPadding;
}

void UITabControl::FitWidth() { Resize(GetTabX(GetTabCount()), m_height); }

void UITabControl::AddTab(const std::string& name) {
    m_tabs.push_back({name, MeasureTab(name)});
    FitWidth();
}

void UITabControl::RemoveTab(int index) {
    if (index < 0 || index >= GetTabCount()) return;
    m_tabs.erase(m_tabs.begin() + index);
    // The old index could now be past the end or belong to another tab.
    m_current = 0;
    FitWidth();
}

void UITabControl::SetTabName(int index, const std::string& name) {
    if (index < 0 || index >= GetTabCount()) return;
    m_tabs[index].name = name;
    m_tabs[index].width = MeasureTab(name);
    FitWidth();
}

void UITabControl::SetCurTab(int index) {
    if (index < 0 || index >= GetTabCount()) return;
    m_current = index;
    Invalidate();
}

void UITabControl::SetHighlight(int index, TextColor color) {
    if (index < 0 || index >= GetTabCount()) return;
    m_tabs[index].highlight = color;
    Invalidate();
}

int UITabControl::GetTabX(int index) const {
    int x = 0;
    for (int i = 0; i < index; ++i) x += m_tabs[i].width;
    return x;
}

int UITabControl::GetTabAt(int x) const {
    for (int i = 0; i < GetTabCount(); ++i) {
        // The right edge is excluded, so a pixel on a border belongs to the tab on its right.
        if (x >= GetTabX(i) && x < GetTabX(i + 1)) return i;
    }
    return -1;
}

// --- Selecting tabs and dragging them off

void UITabControl::OnLBtnDown(int x, int y) {
    const int tab = GetTabAt(x);
    if (tab < 0) return;
    SetCurTab(tab);
    m_pressX = x;
    m_pressY = y;
    // `OnMouseMove` relies on this test: once the control has the capture, it calls `detached`
    // unchecked, and an empty `std::function` would throw.
    if (m_style.detached) g_windowMgr.Mouse().SetCapture(this);
    if (Parent() != nullptr) Parent()->OnTab(tab);
}

void UITabControl::OnMouseMove(int x, int y) {
    constexpr int kDetachDistance = 5;
    if (g_windowMgr.Mouse().GetCapture() != this) return;
    // The larger of the two distances counts. Moving 5 pixels right and 5 down does nothing yet, 6
    // in either direction detaches the tab.
    if (std::max(std::abs(x - m_pressX), std::abs(y - m_pressY)) <= kDetachDistance) return;
    // Releasing the capture first makes later moves return above, so one drag calls `detached`
    // only once.
    g_windowMgr.Mouse().SetCapture(nullptr);
    m_style.detached();
}

void UITabControl::OnLBtnUp(int, int) {
    if (g_windowMgr.Mouse().GetCapture() == this) g_windowMgr.Mouse().SetCapture(nullptr);
}

// --- Renaming tabs

void UITabControl::OnLBtnDblClk(int x, int y) {
    // Ends a drag that a press may have begun, so that moving the mouse can't detach the tab while
    // it is being renamed.
    OnLBtnUp(x, y);
    if (m_style.renamed && GetTabAt(x) >= 0) BeginRename(GetTabAt(x));
}

void UITabControl::BeginRename(int index) {
    constexpr int kMaxNameBytes = 24;
    if (m_renameEdit == nullptr) {
        // The size is only provisional. The text box is reused, and gets the place and size of the
        // tab below.
        m_renameEdit = NewChild<UIEditCtrlVarId>(0, 0, 1, 1);
        m_renameEdit->SetMaxLength(kMaxNameBytes, AddCharsetCodeIfNeeded);
    }
    m_renamedTab = index;
    m_renameEdit->Move(GetTabX(index) + 1, 1);
    m_renameEdit->Resize(m_tabs[index].width - 2, m_height - 2);
    m_renameEdit->SetShow(true);
    m_renameEdit->SetText(m_tabs[index].name);
    g_windowMgr.Focus().Set(m_renameEdit);
    // Must follow `SetText`, so that the whole name is selected and typing replaces it.
    m_renameEdit->SelectAll();
}

void UITabControl::OnCommand(const UICommand& command) {
    // Before the first renaming `m_renameEdit` is null, and a command without a control would
    // match it.
    if (command.control != nullptr && command.control == m_renameEdit) FinishRename();
}

void UITabControl::FinishRename() {
    if (m_renamedTab < 0) return;
    const int index = m_renamedTab;
    // Reset this first: hiding the text box takes its focus away, and that calls `FinishRename` again.
    m_renamedTab = -1;
    const std::string name = m_renameEdit->GetText();
    m_renameEdit->SetShow(false);
    // Tabs may have been removed during the typing, so the index is checked again. An empty or
    // unchanged name leaves the tab as it was.
    if (index < GetTabCount() && !name.empty() && name != m_tabs[index].name) Rename(index, name);
}

void UITabControl::Rename(int index, const std::string& name) {
    // Space on the right of the tabs that is kept free for the window's buttons, in pixels.
    constexpr int kButtonRoom = 90;
    const int newWidth = m_width - m_tabs[index].width + MeasureTab(name);
    // Only a row that grows can be refused. If a tab grows from 50 to 80 pixels in a row of 200 at
    // x = 0, the new width is 230, which is too much for a parent 300 pixels wide, where 210 are
    // available.
    if (Parent() != nullptr && newWidth > m_width && m_x + newWidth > Parent()->Width() - kButtonRoom) {
        g_windowMgr.ErrorMsg(MsgStr(kTextTabNameTooLong));
        return;
    }
    SetTabName(index, name);
    // Can't be empty here, because `OnLBtnDblClk` begins a renaming only if it is set. The tab
    // already has its new name when this is called.
    m_style.renamed(index, name);
}

// --- Drawing

void UITabControl::OnDraw() {
    for (int i = 0; i < GetTabCount(); ++i) {
        const Tab& tab = m_tabs[i];
        const bool isCurrent = i == m_current;
        // The current tab begins one pixel higher than the others.
        const int x = GetTabX(i), top = isCurrent ? 0 : 1;
        if (m_style.isFilled) FillBox(x, top, tab.width, m_height - top, isCurrent ? kWhite : GetFaceColor());
        FillBox(x, top, tab.width, 1, m_style.lineColor);
        FillBox(x, top, 1, m_height - top, m_style.lineColor);
        // Each tab draws only its left line, which also closes the tab before it. The last one
        // needs a right line too.
        if (i + 1 == GetTabCount()) FillBox(x + tab.width - 1, top, 1, m_height - top, m_style.lineColor);
        // Without a bottom line, the current tab looks joined to the area below.
        if (!isCurrent) FillBox(x, m_height - 1, tab.width, 1, m_style.lineColor);
        const TextColor usual = isCurrent ? m_style.currentTextColor : m_style.textColor;
        const int textX = x + (tab.width - GetTextWidth(tab.name)) / 2;
        // The height of a fixed letter keeps names on the same line whichever letters they
        // contain.
        DrawString(textX, (m_height - GetTextHeight("A")) / 2 + top, tab.name, 0, 12,
                   tab.highlight != kNoColor ? tab.highlight : usual);
    }
}
