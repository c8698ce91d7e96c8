// What the player picked in another player's shop, or what he is about to sell to a buying store.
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
    const ItemBag* Bag() const override;
    void Refill() override;
    std::string GetHoverText(const ItemInfo& item) const override;
    std::string GetPrice(const ItemInfo& item) const override;

private:
    void Take();
    ItemInfo FindOffered() const;  // what is dragged, with the price of the shop
    void Limit(ItemInfo& item) const;
    bool CanPay(const ItemInfo& item) const;

    const bool m_isSale;
    int m_ownerId = 0, m_shopId = 0;
};
