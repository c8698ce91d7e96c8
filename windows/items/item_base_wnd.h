// The base of every window that shows items as a grid of icons: inventory, storage, cart, shops, quests. It
// arranges the items in cells, scrolls and resizes by whole cells, draws the items, and begins drags. A
// window returns its item list from `GetItemList`. When the list changes, the grid is updated automatically:
//
//     void UIMerchantItemWnd::OnCreate(int, int) {
//         AddCloseButton("Alt+W");
//         AddResizerAndScrollBar();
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

    // These return copies of the shown items, or an empty record (index 0) if there is no item.
    ItemInfo GetItemAt(int x, int y) const;
    ItemInfo GetItemByPosition(int position) const;  // `position` is an index in `GetItems`.
    // Returns the index in `GetItems`, or -1 if there is no item. Positions to the right of the grid count as
    // its last column.
    int GetListIndexAt(int x, int y) const;
    const std::vector<ItemInfo>& GetItems() const { return m_items; }

    // Ends the drag without accepting the item.
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnProcess() override;
    void OnDraw() override;
    // Moves the window if the title bar was pressed, or begins to drag the item.
    void OnLBtnDown(int x, int y) override;
    void OnRBtnDown(int x, int y) override;    // Opens the details of the item.
    void OnMouseHover(int x, int y) override;  // Shows the item's name.
    void OnWheel(int delta) override;
    int OnScroll(const UIScroll& scroll) override;

protected:
    static constexpr int kLowerBar = 21;
    static constexpr int kIconMargin = 4;  // The distance between the edge of a cell and the icon.

    // Call this in `OnCreate`. Adds the scroll bar and the handle that resizes the window by whole cells.
    void AddResizerAndScrollBar(UISizeSteps widths = {232, 320, 280}, UISizeSteps heights = {102, 240, 38});
    void UpdateScrollBar();  // Call this after changing `m_items`.

    // --- Functions that a window may override
    // Returns the item list that the window shows. If null, the window fills `m_items` by itself.
    virtual const ItemList* GetItemList() const { return nullptr; }
    virtual bool ShouldShow(const ItemInfo&) const { return true; }
    virtual void RebuildList();  // Fills `m_items` from the item list.
    // Returns the item as it is in the item list now, or an empty record if it has gone.
    virtual ItemInfo GetCurrentItem(const ItemInfo& shown) const;
    virtual std::string GetHoverText(const ItemInfo& item) const { return item.GetItemFullName(); }
    void OnResize() override;

    // --- Drawing functions for an `OnDraw` that draws more than the grid
    // Draws the frame to the left and right of the grid. On the left, it begins at `leftTop`.
    void DrawSides(int leftTop = kGridTop);
    void DrawGrid();

    std::string m_title;
    std::vector<ItemInfo> m_items;
    // The source of the drags that begin here. With `kDragNone`, nothing can be dragged.
    DragSource m_dragSource = kDragNone;
    bool m_drawsCounts = true;
    int m_barStyle = 0;        // The style of the bar at the bottom, for `DrawButtonBar`.
    bool m_isList = false;     // Whether each row shows only one item (see `UIItemRowsWnd`).
    int m_footer = kLowerBar;  // The height that is kept free below the grid.
    int m_gridLeft = kGridLeft;
    int m_columns = 0, m_rows = 0;  // How many columns and rows are visible.
    int m_firstRow = 0;
    // Returns an index in `m_items`, or -1 if the cell is empty.
    int GetIndexAtCell(int column, int row) const;

private:
    int ScrollBy(int rows);  // Returns by how many rows the list has really moved.

    UIScrollBar* m_scrollBar = nullptr;
    bool m_needsScroll = false;
    ChangeDetector<std::uint32_t> m_shown;  // The revision of the item list.
};
