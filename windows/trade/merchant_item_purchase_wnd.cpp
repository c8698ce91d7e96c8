/*
 * Collects what the player buys from another player's shop or, if `m_isSale` is set, sells to a
 * buying store. A drop runs through `DragAndDrop`, an optional question for the number of pieces,
 * and `AcceptDrop`, which limits the count and checks the money before it changes a list. The
 * lists are in `g_session.m_visitedShop`: `offered` is what the shop sells or wants, `goods` the
 * player's own items in a sale, and `picked` the choice so far. `OnCommand` sends the request with
 * the ids from `kBeginShopVisit`, then clears the lists and deletes the windows.
 */
#include "windows/trade/merchant_item_purchase_wnd.h"

#include <limits>

#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"
#include "windows/trade/deals.h"
#include "windows/trade/merchant_item_shop_wnd.h"

namespace {

constexpr std::uint16_t kSaleState = 21100, kPurchaseState = 21150;

// Returns how many pieces of this item the player has chosen, in all stacks together. A buying store limits
// the number of pieces, not the number of stacks.
int CountPicked(const std::string& itemName) {
    // Two stacks of the same item with 30 and 20 pieces give 50.
    int count = 0;
    for (const ItemInfo& item : g_session.m_visitedShop.picked) {
        if (item.itemName == itemName) count += item.count;
    }
    return count;
}

}  // namespace

UIMerchantItemPurchaseWnd::UIMerchantItemPurchaseWnd(bool isSale) : m_isSale(isSale) {
    // A new visit begins with an empty list. But while the state of a recording is restored (the playback is
    // stopped then), the list has already been filled, and has to stay.
    if (!GetReplayMgr().IsStopped()) g_session.m_visitedShop.picked.Clear();
}

void UIMerchantItemPurchaseWnd::OnCreate(int, int) {
    m_dragSource = m_isSale ? kDragBuyingSale : kDragShopPurchase;
    m_title = MsgStr(m_isSale ? kTextItemsToSell : kTextItemsToBuyFromVendor);
    AddBarButton(kIdOk, 106, m_isSale ? "btn_sell" : "btn_buy");
    AddBarButton(kIdCancel, 61, "btn_cancel");
    AddRows();
}

const ItemList* UIMerchantItemPurchaseWnd::GetItemList() const { return &g_session.m_visitedShop.picked; }

void UIMerchantItemPurchaseWnd::RebuildList() {
    m_total = FormatText("Total : %s Zeny", FormatMoney(GetItemList()->GetTotalPrice()));
    UIItemRowsWnd::RebuildList();
}

void UIMerchantItemPurchaseWnd::OnRequest(RequestCall& call) {
    call.Answer(kEndDeal, [this] { OnCommand({kIdCancel}); });
    call.Answer(kBeginShopVisit, [this](int ownerId, int shopId) {
        // Both numbers must arrive before OK is pressed, because `OnCommand` sends them to say
        // whose shop is meant.
        m_ownerId = ownerId;
        m_shopId = shopId;
    });
}

std::vector<std::uint8_t> UIMerchantItemPurchaseWnd::GetReplayData() {
    return MakeEmptyState(m_isSale ? kSaleState : kPurchaseState);
}

void UIMerchantItemPurchaseWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    if (m_isSale && HasState(state, kSaleState)) m_ownerId = m_shopId = 0;
}

// --- Choosing items

void UIMerchantItemPurchaseWnd::DragAndDrop(int, int, const DragRecord& drag) {
    const DraggedItem& item = drag.item;
    // In a sale, items come from the mirror window of the player's goods, otherwise from the
    // visited shop. Other drags end without effect.
    if (IsExchangeOpen() || drag.source != (m_isSale ? kDragBuyingSaleMirror : kDragShopVisited))
        return EndDrag();
    const auto take = [this] { AcceptDrop(); };
    if (m_isSale)
        return AskCountIfNeeded(*this, item.count > 1, {.recordedAs = 17, .isOneAtLeast = true}, take);
    const bool isSingle = IsEquipItemType(item.type);  // Only one piece at a time.
    // A piece of equipment that is already in the list cannot be added again, so no question is
    // asked and the drop is refused at once.
    if (isSingle && GetItemList()->Find(item.index) != nullptr) {
        EndDrag();
        return ReportRefusal(MsgStr(kTextOnePieceAtATime));
    }
    AskCountIfNeeded(*this, !isSingle, {.recordedAs = 12}, take);
}

// Returns the dragged item with the dragged number of pieces, or an empty item if it is not found.
// For a purchase, the entry is copied, so changing the count leaves the shop's list as it is.
ItemInfo UIMerchantItemPurchaseWnd::FindDraggedOffer() const {
    if (m_isSale) return FindDraggedItem(g_session.m_visitedShop.goods);
    const DraggedItem& dragged = g_drag.item;
    const ItemInfo* const offered = g_session.m_visitedShop.offered.Find(dragged.index, dragged.itemName);
    if (offered == nullptr) return {};
    ItemInfo item = *offered;
    item.count = dragged.count;
    return item;
}

// Limits the number of pieces to what the shop offers or wants, and to `kMaxPieces`.
void UIMerchantItemPurchaseWnd::LimitCount(ItemInfo& item) const {
    const ItemList& shop = g_session.m_visitedShop.offered;
    // A sale matches by name, since the player's stacks and the store's entry are different lists
    // with their own indexes. A purchase matches by the shop's index.
    const int picked = m_isSale ? CountPicked(item.itemName) : GetItemList()->CountOf(item.itemIndex);
    const ItemInfo* const entry = m_isSale ? shop.FindByName(item.itemName) : shop.Find(item.itemIndex);
    const int offered = entry == nullptr ? 0 : entry->count;
    // `offered` is not reduced when pieces are picked, so these are subtracted here. With 10
    // offered, 7 picked and 5 dragged, the count becomes 3. It can also become 0 or less, which
    // `AcceptDrop` has to check.
    if (item.count > offered - picked) {
        item.count = offered - picked;
        ReportRefusal(FormatMsg(m_isSale ? kTextSellLimitInAll : kTextBuyLimitInAll, offered));
    }
    // This works on the count that the first limit has left, so the smaller of both limits wins.
    if (item.count > kMaxPieces - picked) {
        item.count = kMaxPieces - picked;
        ReportRefusal(FormatMsg(m_isSale ? kTextSellLimit : kTextBuyLimit, kMaxPieces));
    }
}

bool UIMerchantItemPurchaseWnd::CheckFunds(const ItemInfo& item) const {
    // The new item is not in the list yet, so its price is added. The product needs 64 bits: 3
    // pieces at 1,000,000,000 zeny exceed the largest `int`, 2,147,483,647.
    const std::int64_t total = GetItemList()->GetTotalPrice() + std::int64_t{item.price2} * item.count;
    // A seller must be able to hold the proceeds. With 2,000,000,000 zeny, a total of 200,000,000
    // is refused because the sum no longer fits into an `int`. A buyer must have at least the
    // total.
    const bool canPay =
        m_isSale ? total + g_session.m_zeny <= std::numeric_limits<int>::max() : total <= g_session.m_zeny;
    if (!canPay) ReportRefusal(MsgStr(m_isSale ? kTextTooMuchZeny : kTextNotEnoughMoney));
    return canPay;
}

void UIMerchantItemPurchaseWnd::AcceptDrop() {
    ItemInfo item = FindDraggedOffer();
    if (!item.IsEmpty()) LimitCount(item);
    // The funds are checked last, so that the player gets no message about money for an item that
    // is dropped anyway.
    if (!item.IsEmpty() && item.count > 0 && CheckFunds(item)) {
        g_session.m_visitedShop.picked.Add(item);
        // In a sale, the pieces leave the player's goods, so they cannot be picked twice. In a
        // purchase, `LimitCount` prevents that.
        if (m_isSale) g_session.m_visitedShop.goods.RemovePieces(item);
    }
    EndDrag();
}

// --- End of the visit

void UIMerchantItemPurchaseWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    const bool isOk = command.id == kIdOk;
    if (!isOk && command.id != kIdCancel) return;
    // The store's limit applies to the whole sale, so it is checked here and not for each drop.
    // The windows stay open, and the player can take items back.
    if (isOk && m_isSale && GetItemList()->GetTotalPrice() > g_session.m_visitedShop.zenyLimit) {
        g_windowMgr.ErrorMsg(MsgStr(kTextBuyingLimitExceeded));
        return;
    }
    // The request contains just the ids, so it has to be sent while the lists are still filled.
    if (isOk) Ask(m_isSale ? kModeSellToBuyingStore : kModeBuyFromShop, m_ownerId, m_shopId);
    Ask(kModeCloseShops);
    g_session.m_visitedShop.ClearLists();
    // The list covers the windows of both kinds of visit, including this one, so no member may be
    // used after the loop.
    for (const int window : {kMerchantItemShopWnd, kMerchantItemPurchaseWnd, kBuyingStoreShopWnd,
                             kBuyingStoreSellWnd, kBuyingStoreSellMirrorWnd})
        g_windowMgr.DeleteWindow(window);
}

std::string UIMerchantItemPurchaseWnd::GetPrice(const ItemInfo& item) const {
    return GetPriceText(item, "Zeny");
}

std::string UIMerchantItemPurchaseWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s %s", item.GetItemFullName(), item.count, MsgStr(kTextPieceUnit),
                      GetPrice(item));
}
