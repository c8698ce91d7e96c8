// The player's own shop, where others buy items, and the player's buying store, where others sell items:
// setting them up, their deals, and closing them.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "gamemode/trade/shop_records.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "replay/replay_mgr.h"
#include "session/character/player_rules.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// --- Setting up

bool IsOpen(int windowId) { return g_windowMgr.GetWindow(windowId) != nullptr; }

// Holds what differs between a shop and a buying store, so that `OpenSetupWindow` can serve both.
struct Setup {
    int form;
    int minGoods, maxGoods;
    Request<void> giveUp;
};
constexpr Setup kShopSetup{kMerchantShopMakeWnd, 3, 13, kModeCloseShop};
constexpr Setup kStoreSetup{kBuyingStoreMakeWnd, 2, 5, kModeCloseBuyingStore};

void OpenSetupWindow(CGameMode&, const Setup& setup, int slots, bool isBusy) {
    // Keeps the server's number within the limits of the form: for a shop, 20 becomes 13 and 1
    // becomes 3, while a buying store has 2 to 5.
    g_session.m_ownShop.slots = std::clamp(slots, setup.minGoods, setup.maxGoods);
    if (isBusy) {
        // The server has already allowed the shop, so it must be told that none will be opened.
        Ask(setup.giveUp);
        g_windowMgr.ErrorMsg(MsgStr(kTextNoShopBesideRoom));
        return;
    }
    // Both forms fill this one list, so goods left from an earlier attempt would show up in the
    // new shop.
    g_session.m_ownShop.setUp.Clear();
    g_windowMgr.CloseWindow(setup.form);
    g_windowMgr.MakeWindow(setup.form);
}

void OnShopSetupAllowed(CGameMode& mode, ByteReader& in) {
    // Cancels a buying store that is being set up, because it uses the same list of goods.
    g_windowMgr.Ask(kBuyingStoreMakeWnd, kEndDeal);
    OpenSetupWindow(mode, kShopSetup, in.I16(), IsOpen(kChatRoomMakeWnd) || IsOpen(kChatRoomWnd));
}

void OnStoreSetupAllowed(CGameMode& mode, ByteReader& in) {
    // A shop that is being set up prevents the buying store, but not the other way round:
    // `OnShopSetupAllowed` ends the setup of a buying store and goes on.
    OpenSetupWindow(mode, kStoreSetup, in.U8(),
                    IsOpen(kChatRoomMakeWnd) || IsOpen(kChatRoomWnd) || IsOpen(kMerchantShopMakeWnd));
}

void OnStoreRefused(CGameMode&, ByteReader& in) {
    enum { kFailed = 1, kTooHeavy = 2, kNothingToBuy = 8 };
    const int reason = in.I16(), weight = in.I32();
    // Every refusal ends the wait. Only `kFailed` also discards the goods and closes the form.
    // After the other reasons, the player can change the list and try again.
    g_session.m_ownShop.opening.End();
    if (reason == kFailed) {
        Report(MsgStr(kTextBuyingStoreNotOpened), kRefusalColor);
        g_session.m_ownShop.setUp.Clear();
        g_windowMgr.CloseWindow(kBuyingStoreMakeWnd);
        g_windowMgr.CloseWindow(kBuyingStoreMirrorWnd);
    }
    if (reason == kNothingToBuy) Report(MsgStr(kTextNothingToTrade), kRefusalColor);
    if (reason != kTooHeavy) return;
    const PlayerStatus& status = g_session.m_status;
    // The part of the maximum weight that the player can carry and still fight.
    constexpr double kBearable = kTooHeavyLoad / 100.0;
    // The server's weight is in tenths of the unit used in `status`. If it sends 5000 while the
    // player carries 1800 and can bear 2000, the text names 500 + 1800 - 2000 = 300.
    g_windowMgr.ErrorMsg(FormatMsg(
        kTextWeightExceededBy, static_cast<int>(weight / 10 + status.weight - status.maxWeight * kBearable)));
}

// Wanted goods are named by item id, since the player needn't have any, and goods for sale by
// their index in the inventory. The packet is sent even if the list is empty, because that is how
// the server learns that the player has given up.
void SendGoods(PacketWriter& packet, bool isBuying) {
    for (const ItemInfo& item : g_session.m_ownShop.setUp) {
        packet.U16(isBuying ? item.GetItemId() : item.itemIndex);
        packet.U16(item.count).U32(item.price);
    }
    packet.Send();
}

// Stores the title that is shown above the shop, and returns it. It is empty if the player doesn't open the
// shop.
std::string StoreShopTitle(const std::string& typed, bool opens) {
    // The charset code is added before the text is cut, so it counts towards the limit. One byte
    // of the title's field stays free.
    const std::string title = opens ? TruncateText(AddCharsetCode(typed), kShopTitleBytes - 1) : "";
    // In a replay, `OnMyVendingOpened` requests an opening with an empty title, which would
    // overwrite the stored one here.
    if (!GetReplayMgr().IsInPlayback()) g_session.m_ownShop.title = title;
    return title;
}

// Returns false if the shop isn't opened or has no goods. Otherwise the goods stay in the list, because the
// player can try again after a refusal.
bool BeginShopOpening(bool opens) {
    OwnShop& shop = g_session.m_ownShop;
    if (!opens) shop.setUp.Clear();
    if (shop.setUp.IsEmpty()) return false;
    // The wait ends in `ClearSetup` when the shop has opened, or in `OnStoreRefused`.
    shop.opening.Begin();
    return true;
}

void ClearSetup() {
    g_session.m_ownShop.setUp.Clear();
    g_session.m_ownShop.opening.End();
}

void OpenShop(CGameMode&, const std::string& title, bool opens) {
    // Must come before `SendGoods`, because it empties the list if the player has cancelled. The
    // result is also sent, as 1 or 0, before the goods.
    const bool hasGoods = BeginShopOpening(opens);
    PacketWriter packet(kAskOpenShop);
    SendGoods(packet.FixedText(StoreShopTitle(title, opens), kShopTitleBytes).U8(hasGoods), false);
}

void OpenStore(CGameMode&, const std::string& title, bool opens, int limit) {
    const bool hasGoods = BeginShopOpening(opens);
    PacketWriter packet(kAskOpenBuyingStore);
    // In this packet the limit and the flag come before the title, while `OpenShop` sends the
    // title first.
    packet.U32(opens ? limit : 0).U8(hasGoods);
    SendGoods(packet.FixedText(StoreShopTitle(title, opens), kShopTitleBytes), true);
}

// --- While the shop is open

void OnMyVendingOpened(CGameMode&, ByteReader& in) {
    if (GetReplayMgr().IsInPlayback()) Ask(kModeOpenShop, "", false);
    in.Skip(4);
    // The server has confirmed the shop, so the goods needn't be kept for another try. From here
    // on, `offered` holds what is for sale, as the server lists it.
    ClearSetup();
    g_windowMgr.CloseWindow(kMerchantShopMakeWnd);
    ReadShopGoods(in, g_session.m_ownShop.offered);
    if (!g_session.m_ownShop.offered.IsEmpty()) {
        g_windowMgr.MakeWindow(kMerchantItemMyShopWnd);
        return;
    }
    Ask(kModeCloseShops);
    g_session.m_visitedShop.ClearLists();
}

void OnMyVendingItemSold(CGameMode&, ByteReader& in) {
    const int index = in.I16(), count = in.I16();
    ItemList& goods = g_session.m_ownShop.offered;
    const ItemInfo* const sold = goods.Find(index);
    if (sold == nullptr || count <= 0) return;
    // The report must come before the removal, because `sold` points into the list and its entry
    // may be gone after the last piece.
    Report(FormatMsg(kTextPiecesSold, sold->GetItemFullName(), count), kPaleCyanColor);
    goods.RemovePieces(index, count);
    if (!goods.IsEmpty()) return;
    GetChat().AddLine(MsgStr(kTextAllSold), kGreen);
    g_windowMgr.Ask(kMerchantItemMyShopWnd, kEndDeal);
}

void OnMyBuyingStoreOpened(CGameMode&, ByteReader& in) {
    in.Skip(4);
    g_session.m_ownShop.zenyLimit = in.I32();
    // The form can only answer while it exists, so this comes before it is closed and before its
    // goods are cleared.
    if (!GetReplayMgr().IsInPlayback()) g_windowMgr.Ask(kBuyingStoreMakeWnd, kListWantedItemsInChat);
    ClearSetup();
    g_windowMgr.CloseWindow(kBuyingStoreMakeWnd);
    g_windowMgr.CloseWindow(kBuyingStoreMirrorWnd);
    ReadWantedGoods(in, g_session.m_ownShop.offered);
    g_windowMgr.MakeWindow(kBuyingStoreMyShopWnd);
}

void OnMyBuyingStoreBought(CGameMode&, ByteReader& in) {
    const int itemId = in.U16(), count = in.U16();
    // The server sends what is left of the limit, so it replaces the old value and nothing is
    // subtracted here. It is stored even if the item isn't found in the list.
    g_session.m_ownShop.zenyLimit = in.I32();
    ItemList& wanted = g_session.m_ownShop.offered;
    // The packet names the item by id, but pieces are removed by index, so the entry has to be
    // looked up first.
    if (const ItemInfo* bought = wanted.FindByItemId(itemId)) wanted.RemovePieces(bought->itemIndex, count);
}

void OnStoreClosed(CGameMode&, ByteReader& in) {
    const int reason = in.I16();
    // Only these two reasons have a text. For any other, the windows close without a message.
    if (reason == kStoreHasNoZenyLeft || reason == kStoreHasAll)
        Report(MsgStr(reason == kStoreHasNoZenyLeft ? kTextStoreClosedByLimit : kTextStoreClosedAllBought),
               kRefusalColor);
    Ask(kModeCloseShops);
    g_windowMgr.CloseWindow(kBuyingStoreMyShopWnd);
}

// clang-format off
constexpr GamePacket kOwnShopPackets[] = {
    {kTellMayOpenShop,        OnShopSetupAllowed},
    {kTellMayOpenBuyingStore, OnStoreSetupAllowed},
    {kTellBuyingStoreRefused, OnStoreRefused},
    {kTellOwnShop,            OnMyVendingOpened},
    {kTellSoldInShop,         OnMyVendingItemSold},
    {kTellOwnBuyingStore,     OnMyBuyingStoreOpened},
    {kTellBoughtInStore,      OnMyBuyingStoreBought},
    {kTellBuyingStoreClosed,  OnStoreClosed},
};
constexpr GameMessage kOwnShopMessages[] = {
    On<kModeOpenShop, OpenShop>,
    On<kModeCloseShop, SendEmptyPacket<kAskCloseShop>>,
    On<kModeOpenBuyingStore, OpenStore>,
    On<kModeCloseBuyingStore, SendEmptyPacket<kAskCloseBuyingStore>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kOwnShopHandlers{kOwnShopPackets, kOwnShopMessages, {}};
