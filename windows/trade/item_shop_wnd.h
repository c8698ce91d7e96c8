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

    virtual void Begin(DealKind kind);

protected:
    // The list beside it when the player sells, and how pieces come back from there.
    struct Partner {
        int window;
        int wayBack;  // what recordings call it
    };
    virtual Partner GetPartner() const { return {kItemSellWnd, 4}; }

    const ItemBag* Bag() const override;
    ItemInfo GetCurrent(const ItemInfo& shown) const override;
    std::string GetHoverText(const ItemInfo& item) const override;
    std::string GetPrice(const ItemInfo& item) const override;
    void OnResize() override;

    bool m_isSelling = false;

private:
    void Leave();
    void TakeBack();
    void DrawCash();

    UICheckBox* m_dontAsk = nullptr;
    bool m_isCashShop = false;
    Shown<int, int> m_shownPoints;  // of the cash shop: paid and free ones
};

// The items that can be converted into others.
class UIItemShopWnd2 : public UIItemShopWnd {
public:
    void Begin(DealKind kind) override;

protected:
    Partner GetPartner() const override { return {kItemSellWnd2, 15}; }
    std::string GetPrice(const ItemInfo&) const override { return {}; }
};

// What the cash shop counts in.
std::string GetCashName();
