#include "windows/trade/merchant_mirror_item_wnd.h"

#include "core/table_checks.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"
#include "windows/trade/deals.h"

namespace {

constexpr std::uint16_t kState = 21400;

using enum UIMerchantMirrorItemWnd::Mode;
struct Deal {
    UIMerchantMirrorItemWnd::Mode mode;
    TextId title;
    DragSource out, back;  // The source of drags that begin here, and of those that bring items back.
    int partner;           // The window to which the items are dragged.
    // When the player takes an item back, the game asks for the number of pieces. Recordings identify this
    // question by this number.
    int returnRecordedAs;
};
// clang-format off
constexpr Deal kDeals[] = {
    {kForShop,        kTextItemsToPutUp,           kDragCartMirror,       kDragShopSetup,   kMerchantShopMakeWnd, 10},
    {kForBuyingStore, kTextItemsYouCanBuy,         kDragBuyingMirror,     kDragBuyingSetup, kBuyingStoreMakeWnd,  10},
    {kForSale,        kTextItemsYouCanSellToStore, kDragBuyingSaleMirror, kDragBuyingSale,  kBuyingStoreSellWnd,  18},
};
// clang-format on
static_assert(IsIndexedBy(kDeals, &Deal::mode));

}  // namespace

void UIMerchantMirrorItemWnd::OnCreate(int, int) {
    m_dragSource = kDeals[m_mode].out;
    m_title = MsgStr(kDeals[m_mode].title);
    m_barStyle = 2;
    m_cancelId = kIdCancel;
    AddResizerAndScrollBar({232, 320, 280}, {120, 240, 120});
    if (m_mode == kForShop && !GetReplayMgr().IsStopped()) g_session.m_ownShop.goods = g_session.m_cart.items;
    if (m_mode == kForBuyingStore) ListGoodsForOwnStore();
    if (m_mode == kForSale) ListGoodsWantedByVisitedStore();
}

ItemList& UIMerchantMirrorItemWnd::GetGoods() const {
    return m_mode == kForSale ? g_session.m_visitedShop.goods : g_session.m_ownShop.goods;
}

const ItemList* UIMerchantMirrorItemWnd::GetItemList() const { return &GetGoods(); }

// Escape cancels the whole deal.
void UIMerchantMirrorItemWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdCancel) g_windowMgr.Ask(kDeals[m_mode].partner, kEndDeal);
}

void UIMerchantMirrorItemWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (IsExchangeOpen() || drag.source != kDeals[m_mode].back) return EndDrag();
    // An item for a buying store is always taken back as a whole, so the player isn't asked for a number of
    // pieces.
    AskCountIfNeeded(*this, m_mode != kForBuyingStore && drag.item.count != 1,
                     {.recordedAs = kDeals[m_mode].returnRecordedAs, .isOneAtLeast = true},
                     [this] { ReturnDraggedItem(); });
}

void UIMerchantMirrorItemWnd::ReturnDraggedItem() {
    ItemList& from = m_mode == kForSale ? g_session.m_visitedShop.picked : g_session.m_ownShop.setUp;
    const ItemInfo item = FindDraggedItem(from);
    if (!item.IsEmpty() && m_mode == kForBuyingStore) {
        // List the item with the number of pieces that the player has, not with the number that they wanted
        // to buy.
        if (const ItemInfo* held = g_session.m_inventory.Find(item.itemIndex)) GetGoods().Set(*held);
        from.Remove(item.itemIndex);
    } else if (!item.IsEmpty()) {
        GetGoods().Add(item);
        from.RemovePieces(item);
    }
    EndDrag();
}

std::string UIMerchantMirrorItemWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s", item.GetItemFullName(), item.count, MsgStr(kTextPieceUnit));
}

std::vector<std::uint8_t> UIMerchantMirrorItemWnd::GetReplayData() { return MakeEmptyState(kState); }
