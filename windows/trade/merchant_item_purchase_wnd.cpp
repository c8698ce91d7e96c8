#include "windows/trade/merchant_item_purchase_wnd.h"

#include <algorithm>
#include <limits>

#include "render/msg_strings.h"
#include "session/item_list.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/trade/deals.h"
#include "windows/trade/merchant_item_shop_wnd.h"

namespace {

constexpr std::uint16_t kSaleState = 21100, kPurchaseState = 21150;

// Stacks of one kind count together: a buying store wants so many in all.
int CountPicked(const std::string& itemName) {
    int count = 0;
    for (const ItemInfo& item : g_session.m_merchantPurchaseItems) {
        if (item.m_itemName == itemName) count += item.m_count;
    }
    return count;
}

}  // namespace

UIMerchantItemPurchaseWnd::UIMerchantItemPurchaseWnd(bool isSale) : m_isSale(isSale) {
    g_session.ClearMerchantPurchaseItems();
}

void UIMerchantItemPurchaseWnd::OnCreate(int, int) {
    m_dragSource = m_isSale ? kDragBuyingSale : kDragShopPurchase;
    m_title = MsgStr(m_isSale ? 168 : 228);
    AddBarButton(kIdOk, 106, m_isSale ? "btn_sell" : "btn_buy");
    AddBarButton(kIdCancel, 61, "btn_cancel");
    AddRows();
    Refill();
}

void UIMerchantItemPurchaseWnd::Refill() {
    m_total = FormatText("Total : %s Zeny", FormatMoney(g_session.GetMerchantPurchaseTotal()));
    Fill(g_session.m_merchantPurchaseItems);
}

std::intptr_t UIMerchantItemPurchaseWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a,
                                                 std::intptr_t b, std::intptr_t c, std::intptr_t d) {
    switch (message) {
        case kUICommand:
            SaveButtonEventToReplay(a, b, c, d);
            Press(static_cast<int>(a));
            return 0;
        case kUIRefreshItem: Refill(); return 0;
        case kUISetNaid:
            m_sellerId = static_cast<int>(a);
            m_shopId = static_cast<int>(b);
            return 0;
        case kUIRestoreReplay:
            if (m_isSale && HasState(a, b, kSaleState)) m_sellerId = m_shopId = 0;
            Refill();
            return 0;
        default: return UIItemRowsWnd::SendMsg(sender, message, a, b, c, d);
    }
}

std::vector<std::uint8_t> UIMerchantItemPurchaseWnd::GetReplayData() {
    return GetEmptyState(m_isSale ? kSaleState : kPurchaseState);
}

// --- Picking

ItemInfo UIMerchantItemPurchaseWnd::GetCurrent(const ItemInfo& shown) const {
    return g_session.GetMerchantPurchaseItemByIndex(shown.m_itemIndex);
}

void UIMerchantItemPurchaseWnd::DragAndDrop(int, int, const DragRecord& drag) {
    const NetItem& item = drag.item;
    if (IsTrading() || drag.source != (m_isSale ? kDragBuyingSaleMirror : kDragShopVisited)) return EndDrag();
    const auto take = [this] { Take(); };
    if (m_isSale) return TakeOrAsk(*this, item.count > 1, {.recordedAs = 17, .isOneAtLeast = true}, take);
    const bool isSingle = IsBoughtSingly(item.type);
    if (isSingle && g_session.GetMerchantPurchaseCountByIndex(item.index) != 0) {
        EndDrag();
        return Refuse(MsgStr(119));
    }
    TakeOrAsk(*this, !isSingle, {.recordedAs = 12}, take);
}

ItemInfo UIMerchantItemPurchaseWnd::FindOffered() const {
    if (m_isSale) return FindDragged(g_session.m_mirrorItems);
    ItemInfo item = ItemByIndex(g_session.m_merchantShopItems, g_drag.item.index);
    if (item.m_itemName != g_drag.item.itemName) return {};
    item.m_count = g_drag.item.count;
    return item;
}

// To what the shop has or wants, and to what one deal may hold.
void UIMerchantItemPurchaseWnd::Limit(ItemInfo& item) const {
    const int picked =
        m_isSale ? CountPicked(item.m_itemName) : g_session.GetMerchantPurchaseCountByIndex(item.m_itemIndex);
    const int offered = m_isSale ? ItemCountByName(g_session.m_merchantShopItems, item.m_itemName)
                                 : ItemCountByIndex(g_session.m_merchantShopItems, item.m_itemIndex);
    if (item.m_count > offered - picked) {
        item.m_count = offered - picked;
        Refuse(FormatMsg(m_isSale ? 1739 : 1706, offered));
    }
    if (item.m_count > kMostPieces - picked) {
        item.m_count = kMostPieces - picked;
        Refuse(FormatMsg(m_isSale ? 1705 : 1704, kMostPieces));
    }
}

bool UIMerchantItemPurchaseWnd::CanPay(const ItemInfo& item) const {
    const std::int64_t total =
        g_session.GetMerchantPurchaseTotal() + std::int64_t{item.m_price2} * item.m_count;
    const bool canPay =
        m_isSale ? total + g_session.m_zeny <= std::numeric_limits<int>::max() : total <= g_session.m_zeny;
    if (!canPay) Refuse(MsgStr(m_isSale ? 694 : 55));
    return canPay;
}

void UIMerchantItemPurchaseWnd::Take() {
    ItemInfo item = FindOffered();
    if (item.m_itemIndex != 0) Limit(item);
    if (item.m_itemIndex != 0 && item.m_count > 0 && CanPay(item)) {
        g_session.AddMerchantPurchaseItem(item);
        constexpr int kSaleMirror = 2;
        if (m_isSale) g_session.RemoveMirrorItem(item, kSaleMirror);
        Refill();
    }
    EndDrag();
}

// --- The end of the visit

void UIMerchantItemPurchaseWnd::Press(int id) {
    if (id != kIdOk && id != kIdCancel) return;
    if (id == kIdOk && m_isSale) {
        const auto* const store = g_windowMgr.GetWindow<UIMerchantItemShopWnd>(kBuyingStoreShopWnd);
        if (store != nullptr && g_session.GetMerchantPurchaseTotal() > store->ZenyLimit()) {
            g_windowMgr.ErrorMsg(MsgStr(1740));
            return;
        }
    }
    if (id == kIdOk) Ask(m_isSale ? kModeSellToBuyingStore : kModeBuyFromShop, m_sellerId, m_shopId);
    Ask(kModeCloseShops);
    g_session.ClearMerchantLists();
    for (const int window : {kMerchantItemShopWnd, kMerchantItemPurchaseWnd, kBuyingStoreShopWnd,
                             kBuyingStoreSellWnd, kBuyingStoreSellMirrorWnd})
        g_windowMgr.DeleteWindow(window);
}

std::string UIMerchantItemPurchaseWnd::GetPrice(const ItemInfo& item) const {
    return GetPriceText(item, "Zeny");
}

std::string UIMerchantItemPurchaseWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s %s", item.GetItemFullName(), item.m_count, MsgStr(588), GetPrice(item));
}
