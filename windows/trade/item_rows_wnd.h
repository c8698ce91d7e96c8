// The base of all windows that show items in rows, each with its icon, name and price: goods that are
// offered, chosen or bought. A press on a row selects it and begins to drag its item. If the name was
// pressed, the details of the item are shown, too.
#pragma once

#include <string>

#include "windows/items/item_base_wnd.h"

class UIItemRowsWnd : public UIItemBaseWnd {
public:
    UIItemRowsWnd();
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnRBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;

protected:
    // Call this in `OnCreate`. Adds the scroll bar and the handle that resizes the window by whole rows.
    void AddRows(int maxWidth = 320) { AddResizerAndScrollBar({232, maxWidth, 280}, {120, 336, 120}); }

    // Draws the price so that it ends at `right`. Returns where it begins.
    virtual int DrawPriceOf(int right, int y, const ItemInfo& item);
    virtual std::string GetPrice(const ItemInfo&) const { return {}; }

    std::string m_total;             // The text in the lower bar, for example the total price.
    bool m_showsSlotCounts = false;  // Whether the names include the number of card slots.
    ItemInfo m_selected;             // Its index is 0 if no row is selected.

private:
    int NameLeft() const { return m_gridLeft + kCell; }
    void DrawRow(int y, int position);
};
