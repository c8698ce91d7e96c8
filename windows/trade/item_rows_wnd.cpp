/*
 * Shows the items of a list as rows, each with an icon cell on the left and the name and price
 * beside it. `OnDraw` paints the frame, then every visible row through `DrawRow`, and last the
 * text of `m_total` in the lower bar. The mouse handlers move a press on a name back into the icon
 * cell before they call the base class. `m_selected` holds a copy of the pressed item, which
 * `DrawRow` compares with each row to highlight it.
 */
#include "windows/trade/item_rows_wnd.h"

#include <algorithm>

#include "replay/replay_mgr.h"
#include "ui/controls/control_look.h"
#include "windows/items/item_collection_wnd.h"

namespace {

constexpr int kSide = 20, kScrollBar = 17;
constexpr int kTotalTop = 17;  // The distance from the lower edge of the window.
constexpr int kTextTop = 12;   // The distance from the upper edge of the row.

}  // namespace

UIItemRowsWnd::UIItemRowsWnd() {
    m_isList = true;
    m_barStyle = 2;
}

// --- Mouse input

void UIItemRowsWnd::OnLBtnDown(int x, int y) {
    const int position = GetListIndexAt(x, y);
    if (y >= kTitleHeight) {
        m_selected = GetItemByPosition(position);
        Invalidate();
    }
    const bool isOnName = y >= kTitleHeight && x >= NameLeft();
    if (!isOnName) return UIItemBaseWnd::OnLBtnDown(x, y);
    // Below the last item there is nothing to show or drag. During playback, a press on a name
    // ends here as well, after the selection has changed.
    if (position < 0 || GetReplayMgr().IsInPlayback()) return;
    const ItemInfo item = GetItemByPosition(position);
    ShowItemInfo(item, true);
    // Passing the left edge of the grid instead of `x` makes the base class treat the press as one
    // on the icon.
    UIItemBaseWnd::OnLBtnDown(m_gridLeft, y);
}

// Right clicks and the cursor work on the whole row, not only on the icon.
void UIItemRowsWnd::OnRBtnDown(int x, int y) { UIItemBaseWnd::OnRBtnDown(std::min(x, NameLeft() - 1), y); }
void UIItemRowsWnd::OnMouseHover(int x, int y) {
    UIItemBaseWnd::OnMouseHover(std::min(x, NameLeft() - 1), y);
}

// --- Drawing

void UIItemRowsWnd::OnDraw() {
    DrawTitleBar(true, m_title);
    if (IsMinimized()) return;
    DrawSides();
    FillBox(kSide, kGridTop, m_width - kSide - kScrollBar, m_height - kGridTop - kLowerBar, GetFaceColor());
    DrawButtonBar(m_barStyle);
    for (int row = 0; row < m_rows; ++row) {
        const int y = kGridTop + row * kCell;
        DrawItemSlotBack(m_gridLeft, y);
        // Each row has a single cell, so the column is 0. Rows without an item get a negative
        // position and show just the empty slot.
        const int position = GetIndexAtCell(0, row);
        if (position >= 0) DrawRow(y, position);
    }
    DrawString(12, m_height - kTotalTop, m_total);
}

void UIItemRowsWnd::DrawRow(int y, int position) {
    constexpr int kNameMargin = 4;
    const ItemInfo& item = m_items[position];
    const int right = m_width - kScrollBar, name = NameLeft() + kNameMargin;
    // Compare the names, too, because all goods of an NPC have the same index.
    if (item.itemIndex == m_selected.itemIndex && item.itemName == m_selected.itemName)
        FillBox(NameLeft(), y + 2, right - NameLeft(), kCell - 4, GetSelectionColor());
    const int x = m_gridLeft + kIconMargin;
    if (m_drawsCounts)
        DrawItemWithCount(x, y + kIconMargin, item.itemName, item.identified, item.count);
    else
        DrawItemInfoIcon(x, y + kIconMargin, item);
    // The price is drawn first because its left edge limits the name. If the price begins at 200
    // and the name at 64, the name gets 200 - 64 - 4 = 132 pixels.
    const int price = DrawPriceOf(right - 2, y + kTextTop, item);
    DrawItemNameInWidth(name, y + kTextTop, price - name - kNameMargin, item, m_showsSlotCounts);
}

int UIItemRowsWnd::DrawPriceOf(int right, int y, const ItemInfo& item) {
    const std::string price = GetPrice(item);
    DrawStringRight(right, y, price);
    return right - GetTextWidth(price);
}
