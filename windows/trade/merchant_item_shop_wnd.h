// The items that another player's shop sells, or that a buying store wants.
#pragma once

#include "windows/trade/item_rows_wnd.h"

class UIMerchantItemShopWnd : public UIItemRowsWnd {
public:
    explicit UIMerchantItemShopWnd(bool isBuying) : m_isBuying(isBuying) {}
    // Takes back items that the player had chosen.
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    const ItemList* GetItemList() const override;
    ItemInfo GetCurrentItem(const ItemInfo& shown) const override;
    int DrawPriceOf(int right, int y, const ItemInfo& item) override;

private:
    void ReturnDraggedItem();

    const bool m_isBuying;
    int m_ownerId = 0;
    ChangeDetector<int> m_shownLimit;  // How much zeny the buying store can still spend.
};
