// The player's own shop or buying store while it is open. It shows the remaining goods, and has a button that
// closes the shop.
#pragma once

#include "windows/items/item_base_wnd.h"

class UIMerchantItemMyShopWnd : public UIItemBaseWnd {
public:
    explicit UIMerchantItemMyShopWnd(bool isBuying) : m_isBuying(isBuying) {}
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    const ItemList* GetItemList() const override;
    std::string GetHoverText(const ItemInfo& item) const override;

private:
    const bool m_isBuying;
    // The title, and how much zeny the buying store can still spend.
    ChangeDetector<std::string, int> m_shownShop;
};
