#include "windows/items/item_base_wnd.h"

#include <algorithm>

#include "core/bitmap_res.h"
#include "replay/replay_mgr.h"
#include "session/items/item_list.h"
#include "session/items/item_pictures.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/controls/scroll_bar.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/items/item_collection_wnd.h"

namespace {

constexpr int kRightEdge = 20;
// The left edge of the area beside the grid that is filled with a plain colour.
constexpr int kSideLeft = 20;
constexpr int kSideTile = 8;

// Returns whether the item is the egg of a pet that is out at the moment. Such eggs aren't shown.
bool IsEggOfActivePet(const ItemInfo& item) { return item.damaged && IsPetEggItem(item.GetItemId()); }

}  // namespace

// --- Grid

void UIItemBaseWnd::AddResizerAndScrollBar(UISizeSteps widths, UISizeSteps heights) {
    AddResizer(widths, heights);
    m_scrollBar = NewChild<UIScrollBar>(m_width - 15, kGridTop, UIScrollBar::kThickness,
                                        m_height - kGridTop - m_footer);
    OnResize();
}

void UIItemBaseWnd::OnResize() {
    const int height = m_height - kGridTop - m_footer;
    m_columns = m_isList ? 1 : std::max(1, (m_width - m_gridLeft) / kCell);
    m_rows = std::max(1, height / kCell);
    if (m_scrollBar == nullptr) return;
    m_scrollBar->Move(m_width - 15, kGridTop);
    m_scrollBar->SetLength(height);
    UpdateScrollBar();
}

void UIItemBaseWnd::UpdateScrollBar() {
    if (m_scrollBar == nullptr) return;
    const int total = (static_cast<int>(m_items.size()) + m_columns - 1) / m_columns;
    m_needsScroll = m_scrollBar->SetRows(m_firstRow, m_rows, total);
    Invalidate();
}

void UIItemBaseWnd::OnProcess() {
    const ItemList* const bag = GetItemList();
    if (bag != nullptr && m_shown.UpdateIfChanged(bag->Revision())) RebuildList();
}

void UIItemBaseWnd::RebuildList() {
    m_items.clear();
    std::ranges::copy_if(*GetItemList(), std::back_inserter(m_items),
                         [this](const ItemInfo& item) { return !item.IsEmpty() && ShouldShow(item); });
    UpdateScrollBar();
}

ItemInfo UIItemBaseWnd::GetCurrentItem(const ItemInfo& shown) const {
    const ItemList* const bag = GetItemList();
    if (bag == nullptr) return shown;
    const ItemInfo* const item = bag->Find(shown.itemIndex, shown.itemName);
    return item == nullptr ? ItemInfo() : *item;
}

int UIItemBaseWnd::ScrollBy(int rows) {
    const int before = m_firstRow;
    m_firstRow += rows;
    UpdateScrollBar();
    return m_firstRow - before;
}

// Returns the index in `m_items` of the item in a visible cell, or -1 if the cell is empty. The eggs of
// active pets aren't shown, and take up no visible cell. But scrolling counts them like other items, so the
// items move by one cell when the player scrolls past such an egg.
int UIItemBaseWnd::GetIndexAtCell(int column, int row) const {
    if (column < 0 || column >= m_columns || row < 0 || row >= m_rows) return -1;
    int cell = row * m_columns + column;
    for (int i = m_columns * m_firstRow; i < static_cast<int>(m_items.size()); ++i) {
        if (!IsEggOfActivePet(m_items[i]) && cell-- == 0) return i;
    }
    return -1;
}

int UIItemBaseWnd::GetListIndexAt(int x, int y) const {
    if (x < m_gridLeft || y < kGridTop || IsMinimized()) return -1;
    return GetIndexAtCell(std::min((x - m_gridLeft) / kCell, m_columns - 1), (y - kGridTop) / kCell);
}

ItemInfo UIItemBaseWnd::GetItemAt(int x, int y) const {
    const bool isInGrid = x < m_width - kRightEdge && (x - m_gridLeft) / kCell < m_columns;
    return GetItemByPosition(isInGrid ? GetListIndexAt(x, y) : -1);
}

ItemInfo UIItemBaseWnd::GetItemByPosition(int position) const {
    return position < 0 || position >= static_cast<int>(m_items.size()) ? ItemInfo() : m_items[position];
}

// --- Mouse input

void UIItemBaseWnd::OnLBtnDown(int x, int y) {
    if (y < kTitleHeight) {
        UIFrameWnd::OnLBtnDown(x, y);
        return;
    }
    if (m_dragSource == kDragNone || GetReplayMgr().IsInPlayback()) return;
    const ItemInfo shown = GetItemAt(x, y);
    if (shown.IsEmpty()) return;
    const ItemInfo item = GetCurrentItem(shown);
    // An item can't be dragged if it has left the list, or if the server hasn't answered yet to a request to
    // move it.
    if (item.IsEmpty() || item.move.IsWaiting()) return;
    SetDragItem(m_dragSource, item, item.count);
}

void UIItemBaseWnd::DragAndDrop(int, int, const DragRecord&) { Ask(kModeEndDrag); }

void UIItemBaseWnd::OnRBtnDown(int x, int y) {
    const ItemInfo item = GetItemAt(x, y);
    if (!item.IsEmpty()) ShowItemInfo(item);
}

void UIItemBaseWnd::OnMouseHover(int x, int y) {
    const ItemInfo item = GetItemAt(x, y);
    CMode* const mode = g_modeMgr.GetCurrent();
    if (item.IsEmpty() || mode == nullptr) return;
    constexpr int kAbove = 16;
    x -= (x - m_gridLeft) % kCell;
    y -= (y - kGridTop) % kCell + kAbove;
    GetGlobalCoor(x, y);
    mode->ShowBalloonText(GetHoverText(item), x, y, GetItemNameColor(item));
}

void UIItemBaseWnd::OnWheel(int delta) {
    if (m_needsScroll) ScrollBy(GetWheelRows(delta, m_rows));
}

int UIItemBaseWnd::OnScroll(const UIScroll& scroll) { return ScrollBy(scroll.ToRows(m_rows - 1)); }

// --- Drawing

void UIItemBaseWnd::OnDraw() {
    DrawTitleBar(!m_title.empty(), m_title);
    if (IsMinimized()) return;
    DrawSides();
    DrawButtonBar(m_barStyle);
    DrawGrid();
}

void UIItemBaseWnd::DrawSides(int leftTop) {
    const std::string folder = "유저인터페이스\\basic_interface\\";
    const CBitmapRes* left = GetUIBitmap(folder + "itemwin_left.bmp");
    const CBitmapRes* right = GetUIBitmap(folder + "itemwin_right.bmp");
    const int bottom = m_height - kLowerBar;
    for (int y = leftTop; y < bottom; y += kSideTile) DrawBitmap(0, y, left);
    for (int y = kGridTop; right != nullptr && y < bottom; y += kSideTile)
        DrawBitmap(m_width - right->GetWidth(), y, right);
    // Fill the space that is too small for another column or row.
    const TextColor ground = GetColorChip(2, 2);
    const int gridHeight = bottom - kGridTop;
    FillBox(kSideLeft, kGridTop, (m_width - 60) % kCell, gridHeight, ground);
    const int rest = gridHeight % kCell;
    FillBox(kSideLeft, bottom - rest, m_width - 24, rest, ground);
}

void UIItemBaseWnd::DrawGrid() {
    for (int row = 0; row < m_rows; ++row) {
        for (int column = 0; column < m_columns; ++column) {
            const int x = m_gridLeft + column * kCell, y = kGridTop + row * kCell;
            DrawItemSlotBack(x, y);
            const int position = GetIndexAtCell(column, row);
            if (position < 0) continue;
            const ItemInfo& item = m_items[position];
            if (m_drawsCounts)
                DrawItemWithCount(x + kIconMargin, y + kIconMargin, item.itemName, item.identified,
                                  item.count);
            else
                DrawItemInfoIcon(x + kIconMargin, y + kIconMargin, item);
        }
    }
}
