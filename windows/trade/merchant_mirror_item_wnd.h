// What may still go into the deal that is being prepared, for all three of them: the cart's goods for a shop,
// what a buying store may ask for, and what the player can sell to the buying store that he visits.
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
    ItemList& GetGoods() const;  // that are still to be dealt with
    std::string GetHoverText(const ItemInfo& item) const override;

private:
    void ReturnDraggedItem();

    Mode m_mode;
};
