// The base of every window that shows items as a grid of pictures: inventory, storage, cart, shops, quests.
// It lays the list out in cells, scrolls and sizes by whole cells, draws, and begins drags. A window names
// the bag that it shows, and lists it anew by itself whenever that has changed:
//
//     void UIMerchantItemWnd::OnCreate(int, int) {
//         AddCloseButton("Alt+W");
//         AddGrid();
//         m_dragSource = kDragCart;
//     }
//     const ItemList* UIMerchantItemWnd::GetItemList() const { return &g_session.m_cart.items; }
#pragma once

#include <string>
#include <vector>

#include "session/items/item_info.h"
#include "ui/change_detector.h"
#include "ui/drag_record.h"
#include "ui/frame_window.h"

class ItemList;
class UIScrollBar;

class UIItemBaseWnd : public UIFrameWnd {
public:
    static constexpr int kGridLeft = 40, kGridTop = 17, kCell = 32;

    // Copies of what is shown; an empty record (index 0) where there is nothing.
    ItemInfo GetItemAt(int x, int y) const;
    ItemInfo GetItemByPosition(int position) const;  // in the list
    int GetListIndexAt(int x, int y) const;  // its position, or -1; beyond the last column counts to it
    const std::vector<ItemInfo>& GetItems() const { return m_items; }

    void DragAndDrop(int x, int y, const DragRecord& drag) override;  // nothing is taken
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;    // on the title bar: moves the window; on an item: drags it
    void OnRBtnDown(int x, int y) override;    // tells all about the item
    void OnMouseHover(int x, int y) override;  // tells its name
    void OnWheel(int delta) override;
    int OnScroll(const UIScroll& scroll) override;

protected:
    static constexpr int kLowerBar = 21;
    static constexpr int kIconMargin = 4;  // in a cell

    // --- For `OnCreate`: the scroll bar and the handle that sizes the window by cells.
    void AddGrid(UISizeSteps widths = {232, 320, 280}, UISizeSteps heights = {102, 240, 38});
    void UpdateScrollBar();  // after the list changed

    // --- What a window may say otherwise
    virtual const ItemList* GetItemList() const {
        return nullptr;
    }  // null: the window fills the list by itself
    virtual bool ShouldShow(const ItemInfo&) const { return true; }
    virtual void RebuildList();  // from the bag
    // As it is in the bag now; an empty record when it has gone.
    virtual ItemInfo GetCurrentItem(const ItemInfo& shown) const;
    virtual std::string GetHoverText(const ItemInfo& item) const { return item.GetItemFullName(); }
    void OnResize() override;

    // --- For `OnDraw` of windows that draw more
    void DrawSides(int leftTop = kGridTop);  // the frame beside the grid; the left one begins at `leftTop`
    void DrawGrid();

    std::string m_title;
    std::vector<ItemInfo> m_items;
    DragSource m_dragSource = kDragNone;  // of what is dragged from here; none: nothing is
    bool m_drawsCounts = true;
    int m_barStyle = 0;        // of the lower bar
    bool m_isList = false;     // one item a row: see `UIItemRowsWnd`
    int m_footer = kLowerBar;  // what is kept free below the grid
    int m_gridLeft = kGridLeft;
    int m_columns = 0, m_rows = 0;  // that fit
    int m_firstRow = 0;
    int GetIndexAtCell(int column, int row) const;  // in the list; -1: the cell is empty

private:
    int ScrollBy(int rows);  // gives what really moved

    UIScrollBar* m_scrollBar = nullptr;
    bool m_needsScroll = false;
    ChangeDetector<std::uint32_t> m_shown;  // the bag's revision
};
