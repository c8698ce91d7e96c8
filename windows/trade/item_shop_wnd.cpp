/*
 * Lists what can be bought, sold or converted, and takes back what the player had chosen.
 * `BeginDeal` must follow `OnCreate`: it sets `m_isSelling` and `m_isCashShop`, on which the
 * prices, the lower bar, the drag rules and the partner window depend. Items leave by a drag or a
 * double click to the partner window and return through `DragAndDrop` and `ReturnDraggedItem`.
 * Both windows share the lists in `g_session.m_npcShop`, and the partner is the one that ends the
 * deal.
 */
#include "windows/trade/item_shop_wnd.h"

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/items/item_list.h"
#include "session/options.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "ui/controls/check_box.h"
#include "ui/mode_messages.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// The lower bar of the cash shop is 20 pixels higher because `DrawCash` writes two lines into it.
constexpr int kFooter = 29, kCashFooter = 49;
constexpr int kNameWidth = 100;  // The maximum width of the player's name in the lines about cash.

}  // namespace

std::string GetCashName() {
    switch (g_serviceType) {
        case kKoreanService: return MsgStr(kTextCash);
        case kIndonesianService: return "Lumi";
        default: return "Point";
    }
}

void UIItemShopWnd::OnCreate(int, int) {
    m_footer = kFooter;
    m_drawsCounts = false;
    m_showsSlotCounts = true;
    m_dragSource = kDragNpcShop;
    m_title = MsgStr(kTextItemShop);
    // `OnResize` uses this box without a check, so it has to exist before the first resize.
    m_dontAsk = NewChild<UICheckBox>(12, m_height - 16, 200, 12);
    m_dontAsk->SetName(MsgStr(kTextDontAskAmount));
    m_dontAsk->SetCheckState(g_session.m_options.sellsWholeStacks);
    m_cancelId = kIdCancel;
    AddRows();
}

void UIItemShopWnd::OnResize() {
    UIItemRowsWnd::OnResize();
    m_dontAsk->Move(12, m_height - 16);
}

// Switches an existing window to another kind of deal. For example, `DealKind::BuyForCash` hides
// the check box, turns off the counts and raises the lower bar from 29 to 49 pixels.
void UIItemShopWnd::BeginDeal(DealKind kind) {
    m_isSelling = m_drawsCounts = kind == DealKind::Sell;
    m_isCashShop = kind == DealKind::BuyForCash;
    m_title = MsgStr(m_isSelling ? kTextItemsYouCanSell : kTextItemsOnSale);
    m_dontAsk->SetShow(m_isSelling);
    m_footer = m_isCashShop ? kCashFooter : kFooter;
    // The selected item belongs to the previous list and could highlight a wrong row in the new
    // one.
    m_selected = {};
    // The height of the lower bar may have changed, so the layout is computed again.
    if (!IsMinimized()) OnResize();
    Invalidate();
}

// A conversion behaves like a sale, whatever kind is passed. The title is set after the call
// because the base method writes its own.
void UIItemShopWnd2::BeginDeal(DealKind) {
    UIItemShopWnd::BeginDeal(DealKind::Sell);
    m_title = MsgStr(kTextItemsToChooseForConversion);
}

void UIItemShopWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdCancel) return CloseDeal();
    if (command.id != kIdCheckBox) return UIItemRowsWnd::OnCommand(command);
    SaveButtonEventToReplay(command);
    // During playback nobody clicks the box, so its mark has to follow the recorded value.
    if (GetReplayMgr().IsInPlayback()) m_dontAsk->SetCheckState(command.value != 0);
    g_session.m_options.sellsWholeStacks = command.value != 0;
}

void UIItemShopWnd::OnRequest(RequestCall& call) { call.Answer(kBeginDeal, this, &UIItemShopWnd::BeginDeal); }

// Called when the player presses Escape. Passes the command on to the window with the chosen items, which
// ends the deal for both windows.
void UIItemShopWnd::CloseDeal() {
    const int partner = m_isSelling ? GetSellWindow().window : kItemPurchaseWnd;
    // Without a partner window nobody would tell the game mode that the deal is over, so it is
    // told here.
    if (g_windowMgr.GetWindow(partner) == nullptr) Ask(kModeCloseShops);
    g_windowMgr.Ask(partner, kEndDeal);
}

// --- Moving items to the list of chosen items and back

const ItemList* UIItemShopWnd::GetItemList() const { return &g_session.m_npcShop.offered; }

// A drag takes the whole stack of the player's own item, but only one piece from the shop.
ItemInfo UIItemShopWnd::GetCurrentItem(const ItemInfo& shown) const {
    ItemInfo item = UIItemRowsWnd::GetCurrentItem(shown);
    if (!m_isSelling) item.count = 1;
    return item;
}

void UIItemShopWnd::OnLBtnDblClk(int x, int y) {
    const int partnerId = GetSellWindow().window;
    UIWindow* const partner = g_windowMgr.GetWindow(partnerId);
    // Only the player's own stacks move by double click. Goods for sale are left to the base
    // class, as are clicks on the title bar.
    if (y < kTitleHeight || !m_isSelling || !g_session.m_options.sellsWholeStacks || partner == nullptr ||
        g_drag.source != kDragNpcShop)
        return UIItemRowsWnd::OnLBtnDblClk(x, y);
    SaveItemEventToReplay(x, y, g_drag, partnerId);
    partner->DragAndDrop(x, y, g_drag);
}

void UIItemShopWnd::DragAndDrop(int, int, const DragRecord& drag) {
    // The option for whole stacks counts only when the player sells. When buying, more than one
    // piece always leads to the question.
    const bool isOneOrAll = drag.item.count == 1 || (m_isSelling && g_session.m_options.sellsWholeStacks);
    // Only items from the list of chosen items of the current kind of deal are taken back.
    if (IsExchangeOpen() || drag.source != (m_isSelling ? kDragNpcSell : kDragNpcPurchase)) return EndDrag();
    constexpr int kBackFromBuying = 3;
    AskCountIfNeeded(*this, !isOneOrAll, {m_isSelling ? GetSellWindow().returnRecordedAs : kBackFromBuying},
                     [this] { ReturnDraggedItem(); });
}

void UIItemShopWnd::ReturnDraggedItem() {
    NpcShop& shop = g_session.m_npcShop;
    ItemList& picked = m_isSelling ? shop.sold : shop.bought;
    const ItemInfo item = FindDraggedItem(picked);
    if (!item.IsEmpty()) {
        // `FindDraggedItem` gives the item with the number of pieces to return, so a part of a
        // stack can stay chosen.
        picked.RemovePieces(item);
        // The player's own pieces must reappear in the offered list. Goods of the NPC are just
        // dropped from `bought`.
        if (m_isSelling) shop.offered.Add(item);
    }
    EndDrag();
}

// --- Drawing

std::string UIItemShopWnd::GetPrice(const ItemInfo& item) const {
    if (!m_isCashShop) return GetPriceText(item, "Z");
    return GetPriceText(item, g_serviceType == kKoreanService       ? "C"
                              : g_serviceType == kIndonesianService ? "L"
                                                                    : "P");
}

std::string UIItemShopWnd::GetHoverText(const ItemInfo& item) const {
    const std::string price = GetPriceText(item, m_isCashShop ? GetCashName() : "Zeny");
    if (!m_isSelling) return item.GetItemFullName() + " " + price;
    return FormatText("%s %d %s %s", item.GetItemFullName(), item.count, MsgStr(kTextPieceUnit), price);
}

void UIItemShopWnd::OnProcess() {
    UIItemRowsWnd::OnProcess();
    // The points can change while the window is open, so they are compared on each call, but the
    // window is redrawn only after a change.
    if (m_shownPoints.UpdateIfChanged(g_session.m_cashPoints, g_session.m_freeCashPoints)) Invalidate();
}

void UIItemShopWnd::OnDraw() {
    UIItemRowsWnd::OnDraw();
    // The base method paints the lower bar, so the lines about cash have to follow it.
    if (m_isCashShop && !IsMinimized()) DrawCash();
}

void UIItemShopWnd::DrawCash() {
    // A long name is cut so that it leaves room for the points behind it.
    const std::string name = GetShortenedText(g_session.GetCharName(), kNameWidth);
    const int room = m_width - 30;  // Ends before the handle that resizes the window.
    // The base class draws `m_total` at this same place. This class leaves it empty, so the two
    // texts do not overlap.
    DrawStringInWidth(12, m_height - 17, room, FormatMsg(kTextCashOfAccount, name, g_session.m_cashPoints));
    DrawStringInWidth(12, m_height - 40, room,
                      FormatMsg(kTextFreeCashOfAccount, name, g_session.m_freeCashPoints));
}
