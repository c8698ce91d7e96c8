#include "windows/trade/merchant_mirror_item_wnd.h"

#include "render/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/item_bag.h"
#include "ui/window_mgr.h"
#include "windows/trade/deals.h"

namespace {

constexpr std::uint16_t kState = 21400;

// By `Mode`
struct Deal {
    int title;
    DragSource out, back;  // where its items are dragged from, and those that come back
    int partner;           // the window that they go to
    int wayBack;           // what recordings call it
};
// clang-format off
constexpr Deal kDeals[] = {
    {232,  kDragCartMirror,       kDragShopSetup,   kMerchantShopMakeWnd, 10},
    {1733, kDragBuyingMirror,     kDragBuyingSetup, kBuyingStoreMakeWnd,  10},
    {1738, kDragBuyingSaleMirror, kDragBuyingSale,  kBuyingStoreSellWnd,  18},
};
// clang-format on

}  // namespace

void UIMerchantMirrorItemWnd::OnCreate(int, int) {
    m_dragSource = kDeals[m_mode].out;
    m_title = MsgStr(kDeals[m_mode].title);
    m_hasButtonBar = true;
    m_cancelId = kIdCancel;
    AddGrid({232, 320, 280}, {120, 240, 120});
    if (m_mode == kForShop && !GetReplayMgr().IsStopped()) g_session.CopyCartToMirror();
    if (m_mode == kForBuyingStore) g_session.BuildBuyingStoreSellList();
    if (m_mode == kForSale) g_session.PriceBuyingStoreSellList();
    Fill(g_session.m_mirrorItems);
}

std::intptr_t UIMerchantMirrorItemWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a,
                                               std::intptr_t b, std::intptr_t c, std::intptr_t d) {
    switch (message) {
        case kUICommand:  // Escape gives the whole deal up
            if (a == kIdCancel) g_windowMgr.SendToWindow(kDeals[m_mode].partner, kUICommand, kIdCancel);
            return 0;
        case kUIRefreshItem: Fill(g_session.m_mirrorItems); return 0;
        case kUIRestoreReplay:
            if (HasState(a, b, kState)) Fill(g_session.m_mirrorItems);
            return 0;
        default: return UIItemBaseWnd::SendMsg(sender, message, a, b, c, d);
    }
}

void UIMerchantMirrorItemWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (IsTrading() || drag.source != kDeals[m_mode].back) return EndDrag();
    // A buying store asks for kinds of items, not for so many.
    TakeOrAsk(*this, m_mode != kForBuyingStore && drag.item.count != 1,
              {.recordedAs = kDeals[m_mode].wayBack, .isOneAtLeast = true}, [this] { TakeBack(); });
}

void UIMerchantMirrorItemWnd::TakeBack() {
    const bool isSale = m_mode == kForSale, isBuying = m_mode == kForBuyingStore;
    const ItemInfo item = FindDragged(isSale ? g_session.m_merchantPurchaseItems : g_session.m_shopMakeItems);
    if (item.m_itemIndex != 0 && isSale) {
        g_session.AddMirrorItem(item, m_mode);
        g_session.RemoveMerchantPurchaseItem(item);
        g_windowMgr.SendToWindow(kBuyingStoreSellWnd, kUIRefreshItem);
    } else if (item.m_itemIndex != 0) {
        // What the player holds of it, whatever number he wanted to buy.
        const ItemInfo* const back = isBuying ? g_session.m_inventory.Find(item.m_itemIndex) : &item;
        if (back != nullptr) g_session.AddMirrorItem(*back, m_mode);
        g_session.RemoveShopMakeItem(item, isBuying);
    }
    EndDrag();
}

ItemInfo UIMerchantMirrorItemWnd::GetCurrent(const ItemInfo& shown) const {
    return g_session.GetMirrorItemByIndex(shown.m_itemIndex);
}

std::string UIMerchantMirrorItemWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s", item.GetItemFullName(), item.m_count, MsgStr(588));
}

std::vector<std::uint8_t> UIMerchantMirrorItemWnd::GetReplayData() { return GetEmptyState(kState); }
