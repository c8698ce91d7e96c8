// The player's own shop or buying store while it is open: what is left of its goods, and the way to close it.
#pragma once

#include "windows/items/item_base_wnd.h"

class UIMerchantItemMyShopWnd : public UIItemBaseWnd {
public:
    explicit UIMerchantItemMyShopWnd(bool isBuying) : m_isBuying(isBuying) {}
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    const ItemBag* Bag() const override;
    std::string GetHoverText(const ItemInfo& item) const override;
    void OnResize() override;

private:
    void CloseShop();

    const bool m_isBuying;
    int m_zenyLimit = 0;
    Shown<std::string> m_shownTitle;
    UIWindow* m_close = nullptr;
};
