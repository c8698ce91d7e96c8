// How the player sets up a shop or a buying store: its title, and for each of the goods a price, for a buying
// store an amount, too. Goods come by dragging from the list beside it (`UIMerchantMirrorItemWnd`).
#pragma once

#include <map>
#include <string>
#include <vector>

#include "render/texts/text_ids.h"
#include "session/items/item_info.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

class UIEditCtrl;
class UIEditCtrlWheel;
class UIScrollBar;

class UIMerchantShopMakeWnd : public UIFrameWnd {
public:
    explicit UIMerchantShopMakeWnd(bool isBuying) : m_isBuying(isBuying) {}
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

private:
    // What the player typed for one of the goods.
    struct Terms {
        std::string price, amount;
    };
    struct Row {
        UIEditCtrlWheel *price, *amount;  // `amount` is null in a shop
    };

    void AddRows();
    void SaveTypedTerms();  // of what was typed
    void ShowGoods();       // if they have changed
    void RebuildList();
    int ScrollBy(int rows);
    void PlaceRows();
    ItemInfo GetItemAt(int x, int y) const;

    void AcceptDrop();
    void AddToShop();
    void AddToBuyList();
    void FocusPriceOf(int itemIndex);

    void Open();
    void Cancel();
    bool CheckShop();
    bool CheckBuying();
    bool CheckTitle();
    bool CheckCart();
    bool AskToConfirm(TextId question);  // false: no, or the window has gone meanwhile
    void StorePrices();
    void PrintList(const char* heading) const;
    void PrintBuyList() const { PrintList("======================  BUY LIST  ======================"); }

    void DrawBuying(int barHeight);

    const bool m_isBuying;
    UIEditCtrl* m_titleEdit = nullptr;
    UIEditCtrlWheel* m_limit = nullptr;
    UIScrollBar* m_scrollBar = nullptr;
    std::vector<Row> m_rows;
    std::vector<ItemInfo> m_items;
    // By the item's index: goods that move up or down in the list take theirs along.
    std::map<int, Terms> m_terms;
    ChangeDetector<std::uint32_t> m_shown;
    ChangeDetector<int, int, int> m_shownMeans;  // what he can carry and spend
    int m_firstRow = 0;
};
