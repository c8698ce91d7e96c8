// The items that the player has chosen to buy in another player's shop, or to sell to a buying store.
#pragma once

#include "windows/trade/item_rows_wnd.h"

class UIMerchantItemPurchaseWnd : public UIItemRowsWnd {
public:
    explicit UIMerchantItemPurchaseWnd(bool isSale);
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    const ItemList* GetItemList() const override;
    void RebuildList() override;
    std::string GetHoverText(const ItemInfo& item) const override;
    std::string GetPrice(const ItemInfo& item) const override;

private:
    void AcceptDrop();
    ItemInfo FindDraggedOffer() const;  // Returns the dragged item with the shop's price.
    void LimitCount(ItemInfo& item) const;
    bool CheckFunds(const ItemInfo& item) const;

    const bool m_isSale;
    int m_ownerId = 0, m_shopId = 0;
};
