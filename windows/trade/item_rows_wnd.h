// Items one below the other, each with its picture, its name and what it costs: the base of all windows in
// which goods are offered, picked and paid. A press anywhere on a row chooses it and takes hold of its item;
// beside the picture it also tells all about it.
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
    // --- For `OnCreate`
    void AddRows(int maxWidth = 320) { AddGrid({232, maxWidth, 280}, {120, 336, 120}); }

    // Beside the name, so that it ends at `right`; gives where it begins.
    virtual int DrawPriceOf(int right, int y, const ItemInfo& item);
    virtual std::string GetPrice(const ItemInfo&) const { return {}; }

    std::string m_total;        // in the lower bar
    bool m_tellsSlots = false;  // behind the names
    ItemInfo m_selected;        // an empty record: none

private:
    int NameLeft() const { return m_gridLeft + kCell; }
    void DrawRow(int y, int position);
};
