// Visits to the shops of other players, where the player buys items, and to their buying stores, where the
// player sells items.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_notices.h"
#include "gamemode/requests.h"
#include "gamemode/trade/shop_records.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/companions/companions.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr TextColor kPaleRed = Rgb(255, 0x64, 0x64);

// --- Opening the shop

template <int window, PacketId packetId>
void RequestVisit(CGameMode& mode, int owner) {
    constexpr std::uint32_t kPause = 1000;  // In milliseconds, between two requests to visit a shop.
    const std::uint32_t now = timeGetTime();
    // The unsigned subtraction stays right when the clock wraps around to 0. After a request at
    // 5000, one at 6000 is dropped and one at 6001 is sent. Shops and buying stores share this
    // pause.
    if (IsMe(owner) || g_windowMgr.GetWindow(window) != nullptr ||
        now - mode.m_trade.lastShopOpenTime <= kPause)
        return;
    mode.m_trade.lastShopOpenTime = now;
    PacketWriter(packetId).U32(owner).Send();
}

void CloseShopWindows(CGameMode& mode) {
    mode.m_shopOwnerId = 0;
    for (const int id : {kMerchantItemShopWnd, kMerchantItemPurchaseWnd, kItemCollectionWnd,
                         kBuyingStoreShopWnd, kBuyingStoreSellWnd, kBuyingStoreSellMirrorWnd})
        g_windowMgr.CloseWindow(id);
}

// Clears what the player has picked in the last shop.
void BeginVisit(CGameMode& mode, int ownerId) {
    // `CloseShopWindows` sets the owner's id to 0, so the new id must be stored after this. It
    // closes the windows of both kinds of shops, which use the same lists in `m_visitedShop`.
    Ask(kModeCloseShopWindows);
    g_session.m_visitedShop.ClearLists();
    mode.m_shopOwnerId = ownerId;
    // The titles of the windows contain the owner's name.
    if (mode.m_names.GetActorName(ownerId).empty()) mode.m_names.RequestActorName(ownerId);
}

// Opens the window and tells it whose shop it shows. A `shopId` of 0 means that none was given, as
// for the windows with the goods and for packets without such an id.
void Show(int windowId, int ownerId, int shopId = 0) {
    if (UIWindow* window = g_windowMgr.MakeWindow(windowId)) Ask(*window, kBeginShopVisit, ownerId, shopId);
}

// Handles two versions of the packet. The second has four more bytes before the goods, for the
// shop's id. The goods are read after `BeginVisit` has cleared the old lists and before the
// windows open.
template <bool hasShopId>
void OnVendingItemList(CGameMode& mode, ByteReader& in) {
    // The variables are initialized from left to right, so the owner's id is read first.
    const int ownerId = in.I32(), shopId = hasShopId ? in.I32() : 0;
    BeginVisit(mode, ownerId);
    ReadShopGoods(in, g_session.m_visitedShop.offered);
    Show(kMerchantItemShopWnd, ownerId);
    Show(kMerchantItemPurchaseWnd, ownerId, shopId);
}

void OnBuyingStoreItemList(CGameMode& mode, ByteReader& in) {
    const int ownerId = in.I32(), storeId = in.I32();
    // The limit stands between the ids and the records, so it must be read before
    // `ReadWantedGoods` takes the rest of the packet.
    g_session.m_visitedShop.zenyLimit = in.I32();
    BeginVisit(mode, ownerId);
    ReadWantedGoods(in, g_session.m_visitedShop.offered);
    Show(kBuyingStoreShopWnd, ownerId);
    Show(kBuyingStoreSellWnd, ownerId, storeId);
    g_windowMgr.MakeWindow(kBuyingStoreSellMirrorWnd);
}

// --- Buying and selling

template <PacketId packetId, bool isSale>
void SendShopDeal(CGameMode&, int owner, int shop) {
    constexpr std::size_t kHeader = 12;
    const ItemList& items = g_session.m_visitedShop.picked;
    // `OnPurchaseFailed` finds the names of refused items in this list, even if the player has
    // picked other items by then.
    g_session.m_visitedShop.ordered = items;
    // Sends nothing if no item is picked or the packet would get too long. Ten items need 12 + 6 *
    // 10 = 72 bytes in a sale, but 12 + 4 * 10 = 52 in a purchase, which leaves out the item ids.
    if (items.IsEmpty() ||
        kHeader + (isSale ? 6 : 4) * static_cast<std::size_t>(items.Count()) > kMaxDealBytes)
        return;
    PacketWriter packet(packetId);
    packet.U32(owner).U32(shop);
    for (const ItemInfo& item : items) {
        const auto index = static_cast<std::uint32_t>(item.itemIndex);
        const auto count = static_cast<std::uint32_t>(item.count);
        if (isSale)
            packet.U16(index).U16(item.GetItemId()).U16(count);
        else
            packet.U16(count).U16(index);
    }
    packet.Send();
}

// The messages for the first two reasons name no item, so they are shown before the lookup, which
// may find nothing. The other messages need the name and are skipped without it.
void OnPurchaseFailed(CGameMode&, ByteReader& in) {
    const int index = in.U16(), amount = in.I16(), reason = in.U8();
    if (reason == kPurchaseFailed) Report(MsgStr(kTextPurchaseFailed), kPaleRed);
    if (reason == kPurchaseOfNothing) Report(MsgStr(kTextNothingToTrade), kRefusalColor);
    const ItemInfo* const item = g_session.m_visitedShop.ordered.Find(index);
    if (item == nullptr) return;
    const std::string name = item->GetItemFullName();
    const auto tell = [](const std::string& line) { Report(line, kPaleRed); };
    switch (reason) {
        case kPurchaseNeedsZeny: return tell(FormatMsg(kTextNameAndPrice, name, MsgStr(kTextNotEnoughMoney)));
        case kPurchaseTooHeavy: return tell(FormatMsg(kTextNameAndPrice, name, MsgStr(kTextTooHeavy)));
        case kPurchaseLeavesSome: return tell(FormatMsg(kTextOnlySomeLeft, name, amount));
        case kPurchaseLeavesSomeOfStack: return tell(FormatMsg(kTextOnlySomeLeftOfStack, name, amount));
        case kPurchaseNotNow: return tell(FormatMsg(kTextNameAndPrice, name, MsgStr(kTextShopSaysNotNow)));
        default: return;
    }
}

void OnSoldToStore(CGameMode&, ByteReader& in) {
    const int index = in.U16(), count = in.I16(), price = in.I32();
    const ItemInfo* const item = g_session.m_inventory.Find(index);
    if (item == nullptr || count <= 0) return;
    // The product is computed in 64 bits: 30000 pieces at 100000 zeny make 3000000000, which
    // doesn't fit into 32 bits.
    Report(FormatMsg(kTextSoldForZeny, item->GetItemFullName(), count, std::int64_t{count} * price),
           kPaleCyanColor);
    // This comes after the report, because `item` points into the inventory and may not outlive
    // the removal.
    RemoveFromInventory(index, count);
}

void OnSaleFailed(CGameMode&, ByteReader& in) {
    const int reason = in.I16(), itemId = in.U16();
    if (reason == kStoreSaleFailed) Report(MsgStr(kTextSaleFailed), kRefusalColor);
    if (reason == kStoreCannotTakeIt) {
        // The packet contains the item's id but no index. If the inventory has no such item, the
        // plain name for the id is shown.
        const ItemInfo* const item = g_session.m_inventory.FindByItemId(itemId);
        Report(FormatMsg(kTextCouldNotBeSold,
                         item != nullptr ? item->GetItemFullName() : GetItemNameById(itemId)),
               kRefusalColor);
    }
    if (reason == kStoreDoesNotWantIt) Report(MsgStr(kTextNotSoldToStore), kRefusalColor);
    // Each refusal ends the visit, whatever the reason. The check keeps a late answer from closing
    // the windows of an ordinary shop that the player has opened since.
    if (g_windowMgr.GetWindow(kBuyingStoreShopWnd) != nullptr) Ask(kModeCloseShopWindows);
}

// clang-format off
constexpr GamePacket kVisitedShopPackets[] = {
    {kTellShopGoodsV1,      OnVendingItemList<false>},
    {kTellShopGoodsV2,      OnVendingItemList<true>},
    {kTellBuyingStoreWants, OnBuyingStoreItemList},
    {kTellPurchaseFailed,   OnPurchaseFailed},
    {kTellSoldToStore,      OnSoldToStore},
    {kTellSaleFailed,       OnSaleFailed},
};
// The requests to close the windows in the functions above also go through this table, to
// `CloseShopWindows`.
constexpr GameMessage kVisitedShopMessages[] = {
    On<kModeVisitShop, RequestVisit<kMerchantItemShopWnd, kAskVisitShop>>,
    On<kModeVisitBuyingStore, RequestVisit<kBuyingStoreShopWnd, kAskVisitBuyingStore>>,
    On<kModeCloseShopWindows, CloseShopWindows>,
    On<kModeBuyFromShop, SendShopDeal<kAskBuyFromShop, false>>,
    On<kModeSellToBuyingStore, SendShopDeal<kAskSellToBuyingStore, true>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kVisitedShopHandlers{kVisitedShopPackets, kVisitedShopMessages, {}};
