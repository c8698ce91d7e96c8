// The items that an NPC sells, or those of the player that it buys. The player chooses an item by dragging it
// to the window beside this one, which is `UIItemPurchaseWnd` or `UIItemSellWnd`.
#pragma once

#include "ui/window_ids.h"
#include "windows/trade/deals.h"
#include "windows/trade/item_rows_wnd.h"

class UICheckBox;
enum class DealKind;  // Defined in `ui/window_requests.h`.

class UIItemShopWnd : public UIItemRowsWnd {
public:
    // Takes back items that the player had chosen.
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    // Chooses the whole stack if the player has turned off the question for the number of pieces.
    void OnLBtnDblClk(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

    virtual void BeginDeal(DealKind kind);

protected:
    // The window beside this one when the player sells items.
    struct SellWindow {
        int window;
        int returnRecordedAs;  // How recordings identify the question how many pieces to take back.
    };
    virtual SellWindow GetSellWindow() const { return {kItemSellWnd, 4}; }

    const ItemList* GetItemList() const override;
    ItemInfo GetCurrentItem(const ItemInfo& shown) const override;
    std::string GetHoverText(const ItemInfo& item) const override;
    std::string GetPrice(const ItemInfo& item) const override;
    void OnResize() override;

    bool m_isSelling = false;

private:
    void CloseDeal();
    void ReturnDraggedItem();
    void DrawCash();

    UICheckBox* m_dontAsk = nullptr;
    bool m_isCashShop = false;
    ChangeDetector<int, int> m_shownPoints;  // The player's points for the cash shop: paid and free ones.
};

// Lists the items that can be converted into others.
class UIItemShopWnd2 : public UIItemShopWnd {
public:
    void BeginDeal(DealKind kind) override;

protected:
    SellWindow GetSellWindow() const override { return {kItemSellWnd2, 15}; }
    std::string GetPrice(const ItemInfo&) const override { return {}; }
};

// Returns the name of the cash shop's currency.
std::string GetCashName();
