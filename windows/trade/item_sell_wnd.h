// The items that the player has chosen to sell to an NPC, and their total price. `UIItemSellWnd2` does the
// same for items that are converted into others.
#pragma once

#include "render/texts/text_ids.h"
#include "ui/window_ids.h"
#include "windows/trade/deals.h"
#include "windows/trade/item_rows_wnd.h"

class UIItemSellWnd : public UIItemRowsWnd {
public:
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    // Moves the whole stack back to the list of the player's items, if the player has turned off the question
    // for the number of pieces.
    void OnLBtnDblClk(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    struct Variant {
        TextId title;
        const char* button;
        int shop;        // The id of the window that lists the player's items.
        int recordedAs;  // How recordings identify the question how many pieces to sell or convert.
    };
    virtual Variant GetVariant() const { return {kTextItemsToSell, "btn_sell", kItemShopWnd, 2}; }
    // Opens the window with the player's items. Only needed when a recording restores this window. Otherwise,
    // the game mode opens both windows.
    void OpenShop() const;

    const ItemList* GetItemList() const override;
    void RebuildList() override;
    std::string GetHoverText(const ItemInfo& item) const override;
    std::string GetPrice(const ItemInfo& item) const override { return GetPriceText(item, "Zeny"); }

private:
    void AcceptDrop();
};

class UIItemSellWnd2 : public UIItemSellWnd {
public:
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    Variant GetVariant() const override { return {kTextItemsToConvert, "btn_exchange", kItemShopWnd2, 16}; }
    void RebuildList() override { UIItemRowsWnd::RebuildList(); }  // Shows no total price.
    std::string GetPrice(const ItemInfo&) const override { return {}; }

private:
    // The server's number for this conversion. It is sent back with the player's decision.
    int m_conversionId = 0;
};
