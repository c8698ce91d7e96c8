// The items that the player has chosen to buy from an NPC, and their total price. In the cash shop, players
// pay with two kinds of points: paid and free ones. There, the player also enters how many free points to
// spend.
#pragma once

#include "windows/trade/item_rows_wnd.h"

class UIEditCtrl;
enum class DealKind;  // Defined in `ui/window_requests.h`.

class UIItemPurchaseWnd : public UIItemRowsWnd {
public:
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    const ItemList* GetItemList() const override;
    void RebuildList() override;
    std::string GetHoverText(const ItemInfo& item) const override;
    std::string GetPrice(const ItemInfo& item) const override;
    void OnResize() override;

private:
    void BeginDeal(DealKind kind);
    void AcceptDrop();
    bool CheckPurchase(const ItemInfo& item) const;
    void BuyForCash();
    // Returns the typed number of free points, but at most `most`, and also writes it into the text box.
    int ReadFreePoints(std::int64_t most);
    std::string GetCurrency() const;

    UIEditCtrl* m_freePoints = nullptr;
    bool m_isCashShop = false;
};
