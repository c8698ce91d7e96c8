/*
 * Runs a drop-down box with its list, and a menu made of bitmaps. A click on the box copies its
 * items into a new list window, which the box then tracks in `m_list`. A confirmed row goes to
 * `OnListChoice` of the list's parent; when a row reaches the box through `OnDropDownChosen`, the
 * box selects it and tells its own parent. The menu turns mouse positions into entries and hands
 * the chosen one to a callback.
 */
#include "ui/controls/combo_box.h"

#include <algorithm>
#include <utility>

#include "core/bitmap_res.h"
#include "core/text_utils.h"
#include "ui/combo_box_window.h"
#include "ui/controls/control_look.h"
#include "ui/window_mgr.h"

// --- UIComboBox

void UIComboBox::OnDraw() {
    FillBox(0, 0, m_width, m_height, m_backColor);
    // The flag is changed just for the base class's drawing, then put back. The frame follows
    // last, so that no row covers it.
    const bool wasTransparent = std::exchange(m_isTransparent, true);
    UIListBox::OnDraw();
    m_isTransparent = wasTransparent;
    DrawBox(0, 0, m_width, m_height, GetLineColor());
}

void UIComboBox::OnMouseMove(int, int y) {
    const int row = GetRowAt(y);
    // Beside the rows, the last selection stays, so Enter can still confirm it.
    if (row >= 0 && row != m_selected) SetCurSel(row);
}

void UIComboBox::OnLBtnUp(int, int y) { Confirm(GetRowAt(y)); }

void UIComboBox::Confirm(int row) {
    if (Parent() != nullptr) Parent()->OnListChoice(this, row);
}

void UIComboBox::OnKeyCommand(UIKey key) {
    if (key == UIKey::Enter)
        Confirm(m_selected);
    else
        UIListBox::OnKeyCommand(key);
}

// --- UIComboBoxDefWnd

UIComboBoxDefWnd::~UIComboBoxDefWnd() { g_windowMgr.PostDelete(m_list); }

void UIComboBoxDefWnd::SetColors(TextColor text, TextColor background) {
    m_textColor = text;
    m_backColor = background;
    Invalidate();
}

void UIComboBoxDefWnd::AddItem(const std::string& text, TextColor color) { m_items.push_back({text, color}); }

void UIComboBoxDefWnd::ClearItems() {
    // The opened list refers to items by index, so it is given up together with them.
    g_windowMgr.PostDelete(m_list);
    m_items.clear();
    SetCurSel(-1);
}

void UIComboBoxDefWnd::SetCurSel(int row) {
    // Keeps `m_selected` at -1 or a valid index, which `OnDraw` relies on. With 3 items, 2 stays
    // 2, but 3 becomes -1.
    m_selected = row >= 0 && row < GetItemCount() ? row : -1;
    Invalidate();
}

void UIComboBoxDefWnd::SetState(State state) {
    if (state == m_state) return;
    m_state = state;
    Invalidate();
}

void UIComboBoxDefWnd::OnMouseHover(int, int) {
    if (m_state == kNormal) SetState(kHover);
}

void UIComboBoxDefWnd::OnMouseLeave() {
    if (m_state == kHover) SetState(kNormal);
}

void UIComboBoxDefWnd::OnProcess() {
    // The box isn't told when its list closes without a choice, so it checks the reference in each
    // call.
    if (m_state == kOpen && m_list == nullptr) SetState(kNormal);
}

void UIComboBoxDefWnd::OnDraw() {
    constexpr int kMargin = 3;
    constexpr const char* kButtons[] = {"a.bmp", "b.bmp", "c.bmp"};
    FillBox(0, 0, m_width, m_height, m_backColor);
    DrawBox(0, 0, m_width, m_height, GetLineColor());
    // The order of `kButtons` has to match `State`: `kHover` is 1 and picks "b.bmp".
    const CBitmapRes* button =
        GetUIBitmap(std::string("유저인터페이스\\basic_interface\\txtbox_btn_") + kButtons[m_state]);
    const int buttonWidth = button == nullptr ? 0 : button->GetWidth();
    if (button != nullptr)
        DrawBitmap(m_width - buttonWidth - 1, (m_height - button->GetHeight()) / 2, button);
    const std::string text = m_selected < 0 ? "(NO SELECT)" : m_items[m_selected].text;
    DrawStringInWidth(kMargin, (m_height - GetTextHeight("A")) / 2, m_width - buttonWidth - 2 * kMargin, text,
                      m_textColor);
}

void UIComboBoxDefWnd::OnLBtnDown(int, int) {
    DropDown list{.items = {}, .lit = std::max(m_selected, 0), .width = m_width, .maxHeight = m_dropHeight};
    for (const auto& [text, color] : m_items) {
        const std::string code = FormatString("^%02x%02x%02x", color.red, color.green, color.blue);
        // The number of items added so far is the row's index, so the first item gets 0.
        list.items.push_back({color == kNoColor ? text : code + text, static_cast<int>(list.items.size())});
    }
    UIWindow* const opened = ShowDropDown(*this, std::move(list));
    m_list = opened;
    if (opened == nullptr) return;
    SetState(kOpen);
    int x = 0, y = 0;
    GetGlobalCoor(x, y);
    // The height is known once the list is open. On a screen 600 high, a box at y 500 with height
    // 20 and a list of 80 just fits (600); at y 501 the list opens above, at 421.
    const bool fitsBelow = y + m_height + opened->Height() <= g_windowMgr.ScreenHeight();
    opened->Move(x, fitsBelow ? y + m_height : y - opened->Height());
}

void UIComboBoxDefWnd::OnDropDownChosen(int row) {
    if (row >= GetItemCount()) return;
    // Select first, so that the parent already gets the new row from `GetCurSel`.
    SetCurSel(row);
    if (Parent() != nullptr) Parent()->OnListChoice(this, row);
}

// --- UIImgMenu

void UIImgMenu::SetEntries(Orientation orientation, int count, const std::string& path) {
    m_orientation = orientation;
    m_count = count;
    m_path = path;
    Invalidate();
}

int UIImgMenu::GetEntryAt(int x, int y) const {
    if (m_count == 0 || !Contains(x, y)) return -1;
    // Multiplying first avoids rounding errors: with 3 entries on a width of 100, x 33 gives 99 /
    // 100 = 0 and x 34 gives 102 / 100 = 1.
    return m_orientation == kSideBySide ? x * m_count / m_width : y * m_count / m_height;
}

void UIImgMenu::SetHovered(int entry) {
    if (entry == m_hovered) return;
    m_hovered = entry;
    Invalidate();
}

void UIImgMenu::OnMouseMove(int x, int y) { SetHovered(GetEntryAt(x, y)); }
void UIImgMenu::OnMouseHover(int x, int y) { SetHovered(GetEntryAt(x, y)); }
void UIImgMenu::OnMouseLeave() { SetHovered(-1); }

void UIImgMenu::OnDraw() {
    DrawBitmap(0, 0, m_path + (m_hovered < 0 ? "" : "_" + std::to_string(m_hovered)) + ".bmp");
}

void UIImgMenu::OnLBtnUp(int x, int y) {
    const int entry = GetEntryAt(x, y);
    if (entry < 0) return;
    if (m_choose) m_choose(entry);
    // Closing comes last, since the handler and its captured data belong to this menu.
    g_windowMgr.DeleteWindow(kImgMenuWnd);
}
