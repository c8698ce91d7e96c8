// What the player is about to sell to an NPC, with what it brings; and what he is about to have converted.
#pragma once

#include "render/texts/text_ids.h"
#include "ui/window_ids.h"
#include "windows/trade/deals.h"
#include "windows/trade/item_rows_wnd.h"

class UIItemSellWnd : public UIItemRowsWnd {
public:
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnLBtnDblClk(int x, int y) override;  // sends the whole stack back, where no number is asked for
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    struct Looks {
        TextId title;
        const char* button;
        int shop;        // the window that lists the player's items
        int recordedAs;  // the question how many
    };
    virtual Looks GetLooks() const { return {kTextItemsToSell, "btn_sell", kItemShopWnd, 2}; }
    void OpenShop() const;  // for a playback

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
    Looks GetLooks() const override { return {kTextItemsToConvert, "btn_exchange", kItemShopWnd2, 16}; }
    void RebuildList() override { UIItemRowsWnd::RebuildList(); }  // without a total
    std::string GetPrice(const ItemInfo&) const override { return {}; }

private:
    int m_conversionId = 0;  // of the server's request, for the answer
};
