// What an NPC offers, or which of the player's items it takes. Goods go by dragging into the list beside it:
// `UIItemPurchaseWnd` or `UIItemSellWnd`.
#pragma once

#include "ui/window_ids.h"
#include "windows/trade/deals.h"
#include "windows/trade/item_rows_wnd.h"

class UICheckBox;
enum class DealKind;  // ui/window_requests.h

class UIItemShopWnd : public UIItemRowsWnd {
public:
    void DragAndDrop(int x, int y, const DragRecord& drag) override;  // takes back what was picked
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDblClk(int x, int y) override;  // moves the whole stack, where no number is asked for
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

    virtual void BeginDeal(DealKind kind);

protected:
    // The list beside it when the player sells, and how pieces come back from there.
    struct SellWindow {
        int window;
        int returnRecordedAs;  // what recordings call it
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
    ChangeDetector<int, int> m_shownPoints;  // of the cash shop: paid and free ones
};

// The items that can be converted into others.
class UIItemShopWnd2 : public UIItemShopWnd {
public:
    void BeginDeal(DealKind kind) override;

protected:
    SellWindow GetSellWindow() const override { return {kItemSellWnd2, 15}; }
    std::string GetPrice(const ItemInfo&) const override { return {}; }
};

// What the cash shop counts in.
std::string GetCashName();
