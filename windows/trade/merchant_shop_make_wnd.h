// The window in which the player prepares a shop or a buying store. The player types a title and a price for
// each item, and for a buying store the number of pieces, too. Items are added by dragging them from the
// window beside this one (`UIMerchantMirrorItemWnd`).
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
    // The price and the number of pieces that the player has typed for an item.
    struct Terms {
        std::string price, amount;
    };
    struct Row {
        UIEditCtrlWheel *price, *amount;  // `amount` is null unless this is a buying store.
    };

    void AddRows();
    void SaveTypedTerms();  // Copies the texts of the text boxes to `m_terms`.
    void ShowGoods();       // Updates the rows if the goods have changed.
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
    // Returns false if the player says no, or if the window is closed meanwhile.
    bool AskToConfirm(TextId question);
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
    // By the index of the item, so that the typed texts stay with their item when it moves to another row.
    std::map<int, Terms> m_terms;
    ChangeDetector<std::uint32_t> m_shown;
    ChangeDetector<int, int, int> m_shownMeans;  // The player's weight, maximum weight and zeny.
    int m_firstRow = 0;
};
