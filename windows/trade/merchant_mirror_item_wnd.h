// Lists the items that can still be added to the deal that is being prepared. There are three kinds of deals:
// the player's shop gets items from the cart, the player's buying store asks for items, or the player sells
// items to another player's buying store.
#pragma once

#include "windows/items/item_base_wnd.h"

class UIMerchantMirrorItemWnd : public UIItemBaseWnd {
public:
    enum Mode { kForShop = 0, kForBuyingStore = 1, kForSale = 2 };

    explicit UIMerchantMirrorItemWnd(Mode mode) : m_mode(mode) {}
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    const ItemList* GetItemList() const override;
    ItemList& GetGoods() const;  // Returns the items that can still be added.
    std::string GetHoverText(const ItemInfo& item) const override;

private:
    void ReturnDraggedItem();

    Mode m_mode;
};
