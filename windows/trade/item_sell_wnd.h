// What the player is about to sell to an NPC, with what it brings; and what he is about to have converted.
#pragma once

#include "windows/trade/deals.h"
#include "windows/trade/item_rows_wnd.h"

class UIItemSellWnd : public UIItemRowsWnd {
public:
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnLBtnDblClk(int x, int y) override;  // sends the whole stack back, where no number is asked for
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    struct Looks {
        int title;
        const char* button;
        int shop;  // the window that lists the player's items
        int recordedAs;  // the question how many
    };
    virtual Looks GetLooks() const { return {168, "btn_sell", kItemShopWnd, 2}; }
    virtual void Press(int id);
    virtual void Refill();
    virtual void Restore(std::intptr_t bytes, std::intptr_t length);
    UIWindow* OpenShop() const;  // for a playback

    ItemInfo GetCurrent(const ItemInfo& shown) const override;
    std::string GetHoverText(const ItemInfo& item) const override;
    std::string GetPrice(const ItemInfo& item) const override { return GetPriceText(item, "Zeny"); }

private:
    void Take();
};

class UIItemSellWnd2 : public UIItemSellWnd {
public:
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    Looks GetLooks() const override {
        return {1569, "btn_exchange", kItemShopWnd2, 16};
    }
    void Press(int id) override;
    void Refill() override { Fill(g_session.m_sellItems); }
    void Restore(std::intptr_t bytes, std::intptr_t length) override;
    std::string GetPrice(const ItemInfo&) const override { return {}; }

private:
    int m_conversionId = 0;  // of the server's request, for the answer
};
