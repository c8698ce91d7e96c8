// The auction house. Its tabs show the auctions of all players, the form for a new one, the player's own
// auctions, and those on which the player has bid. The session keeps the list of the current tab.
#pragma once

#include <array>

#include "ui/change_detector.h"
#include "ui/controls/table.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UIEditCtrl;
class UIRadioBtn;
class UITextButton;
enum AuctionSearch : int;
struct AuctionItemInfo;

class UIAuctionWnd : public UIFrameWnd, public UITableSource {
public:
    static constexpr int kRows = 5;
    enum Tab { kView = 0, kAdd = 1, kSelling = 2, kBuying = 3 };
    enum Question { kBid = 0, kBuyAtOnce = 1, kEnd = 2, kBidAgain = 3 };  // What `UIAuctionMsgWnd` asks.

    static void OnClosed();  // Takes back the item that the player wanted to sell.
    void AskPlayer(Question question, int auctionId);

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnRBtnUp(int x, int y) override;
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCommand(const UICommand& command) override;

private:
    // --- Defined in auction_wnd_layout.cpp
    void AddListControls();
    void AddFormControls();
    void UpdateShownControls();
    int CountEntries() const override;
    int GetKey(int entry) const override;
    UICell GetCell(int entry, int column) const override;
    void DrawEntry(UITable& table, int entry, int y) override;
    AuctionItemInfo GetAuctionInRow(int entry) const;
    void DrawForm();

    // --- Defined in auction_wnd.cpp
    void ShowTab(Tab tab);
    void ShowPage(int page);
    void ShowAuction(int auctionId) const;
    // Returns null if no auction is selected, or if the selected one isn't in the list any more.
    const AuctionItemInfo* GetSelected() const;
    void OnCellClicked(int auctionId, int column, UIClick click) override;
    void OpenMenu(int auctionId);

    void BeginSearch(AuctionSearch search, int number, const std::string& text);
    void Search();
    void ChooseRadio(const UIWindow* radio);

    bool CorrectPrices();  // Returns whether something was changed.
    void SetAuctionItem();
    void Register();
    void Cancel();

    Tab m_tab = kView;
    int m_page = 1;
    bool m_isByNumber = false;
    int m_paidHours = 0;  // The number of hours for which the fee is shown.
    // What the window shows: the revision of the session's list, its pages, and whether a search is pending;
    // the revision of the item that the player sells, and whether the auction is being started; the tab, the
    // page and the id of the selected auction.
    ChangeDetector<std::uint32_t, int, bool, std::uint32_t, bool, Tab, int, int> m_shown;

    UITable* m_table = nullptr;
    std::array<UIRadioBtn*, 4> m_categories{};
    std::array<UIRadioBtn*, 2> m_searchBy{};
    UITextButton *m_previous = nullptr, *m_next = nullptr;
    UIEditCtrl *m_search = nullptr, *m_startPrice = nullptr, *m_buyNowPrice = nullptr, *m_hours = nullptr;
    UIBitmapButton *m_find = nullptr, *m_add = nullptr, *m_cancel = nullptr, *m_finish = nullptr,
                   *m_buy = nullptr;
};

namespace auction {

enum ControlId {
    kViewTab = 255,
    kAddTab = 256,
    kSellingTab = 257,
    kBuyingTab = 258,
    kPrevious = 260,
    kNext = 261,
    kRegister = 262,
    kFinish = 263,
    kBuy = 264,
    kFind = 265,
};
enum Column { kIcon, kName, kPrices, kSeller, kBuyer, kEndTime };

}  // namespace auction
