// The player's inventory, with three tabs: items that can be used, equipment, and everything else.
#pragma once

#include "windows/items/item_base_wnd.h"

class UITab;

class UIItemWnd : public UIItemBaseWnd {
public:
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void UseLayout(WndInfo& layout) override;
    void StoreInfo() override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;  // Uses the item or puts it on.
    void OnTab(int tab) override;

protected:
    const ItemList* GetItemList() const override;
    bool ShouldShow(const ItemInfo& item) const override;
    std::string GetHoverText(const ItemInfo& item) const override;

private:
    UITab* m_tabs = nullptr;
    int m_tab = 0;
};
