// NPC shops, including the cash shop: what they sell and buy, and the results of a deal.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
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

// Does nothing more if no window could be made. Each caller fills `m_npcShop.offered` before it
// calls this, so the goods are in place when the window is told to begin.
void Show(int windowId, DealKind kind) {
    if (UIWindow* window = g_windowMgr.MakeWindow(windowId)) Ask(*window, kBeginDeal, kind);
}

// Ends what the player has begun in another shop.
void ResetDeal() {
    // The window for converting items uses the lists in `m_npcShop`, too. So it is closed before they are
    // cleared.
    g_windowMgr.Ask(kItemSellWnd2, kEndDeal);
    for (const int id : {kChooseSellBuyWnd, kItemShopWnd, kItemPurchaseWnd, kItemSellWnd})
        g_windowMgr.CloseWindow(id);
    // Drops the goods on offer together with the picked and ordered items, so that nothing picked
    // in the former shop can be sent as part of the next deal.
    g_session.m_npcShop = {};
}

// --- What a shop sells and buys

void OnChooseDeal(CGameMode&, ByteReader& in) {
    const int npcId = in.I32();
    ResetDeal();
    if (UIWindow* question = g_windowMgr.MakeWindow(kChooseSellBuyWnd)) Ask(*question, kOfferDeal, npcId);
}

// Takes all the bytes that are left in the packet, so any other field must be read before.
// `OnCashGoods` reads the points first for this reason.
void ReadGoods(ByteReader& in) {
    constexpr std::size_t kEntry = 11;
    constexpr int kNoIndex = -1;
    std::list<ItemInfo> goods;
    // An entry has 4 + 4 + 1 + 2 = 11 bytes. With 25 bytes left, two goods are read and the last 3
    // bytes are ignored, so a packet that is cut off never gives half an item.
    while (in.BytesLeft() >= kEntry) {
        ItemInfo& item = goods.emplace_back();
        // These goods aren't in the inventory and have no index there. That is why purchases are
        // sent with item ids.
        item.itemIndex = kNoIndex;
        item.price = in.I32();
        item.price2 = in.I32();
        item.type = in.U8();
        item.SetItemId(in.U16());
        item.identified = true;
    }
    g_session.m_npcShop.offered.Assign(std::move(goods));
}

void OnGoods(CGameMode&, ByteReader& in) {
    // Must come before `ReadGoods`, because it also clears the list that `ReadGoods` fills.
    ResetDeal();
    ReadGoods(in);
    Show(kItemShopWnd, DealKind::Buy);
    Show(kItemPurchaseWnd, DealKind::Buy);
}

// The packet has only an inventory index and two prices for each item, 2 + 4 + 4 = 10 bytes.
// Everything else about the item comes from the inventory.
void OnSellableItems(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntry = 10;
    ResetDeal();
    std::list<ItemInfo> wanted;
    while (in.BytesLeft() >= kEntry) {
        const ItemInfo* const held = g_session.m_inventory.Find(in.U16());
        // Both prices are read before the item is checked. Otherwise, skipping an unknown item
        // would leave its prices unread, and the next entry would begin in the wrong place.
        const int price = in.I32(), price2 = in.I32();
        if (held == nullptr) continue;
        // This is a copy, so the shop's prices don't change the item in the inventory.
        ItemInfo& item = wanted.emplace_back(*held);
        item.price = price;
        item.price2 = price2;
    }
    g_session.m_npcShop.offered.Assign(std::move(wanted));
    Show(kItemShopWnd, DealKind::Sell);
    Show(kItemSellWnd, DealKind::Sell);
}

// --- Results

constexpr CodedText kBuyTexts[] = {{kIsDone, kTextDealDone},
                                   {kIsNotDone, kTextNotEnoughMoney},
                                   {2, kTextTooHeavy},
                                   {3, kTextNoRoomForItems},
                                   {9, kTextPurchaseRefusal9}};
constexpr CodedText kSellTexts[] = {{kIsDone, kTextDealDone}, {kIsNotDone, kTextSaleFailed}};
// An entry with two numbers covers both results: 4 and 5 show the same text.
constexpr CodedText kCashTexts[] = {
    {kIsDone, kTextDealDone}, {1, 2, kTextCashRefusal1}, {3, kTextTooHeavy},       {4, 5, kTextCashRefusal4},
    {6, kTextNotEnoughCash},  {7, kTextCashRefusal7},    {8, kTextOnlySomeBought}, {9, kTextCashRefusal9}};

// A result that isn't in the table shows nothing. Only `kIsDone` gets the colour of success, so a
// cash purchase that succeeded in part (8) is reported in the colour of refusals.
void ReportResult(std::span<const CodedText> texts, int result) {
    if (const TextId text = FindTextForCode(texts, result); text != kNoText)
        Report(MsgStr(text), result == kIsDone ? kCyanColor : kRefusalColor);
}

void OnBought(CGameMode&, ByteReader& in) {
    // The windows below are closed whatever the result is, so after a refusal the player has to
    // open the shop again.
    ReportResult(kBuyTexts, in.U8());
    g_windowMgr.CloseWindow(kItemShopWnd);
    g_windowMgr.CloseWindow(kItemPurchaseWnd);
}

void OnSold(CGameMode&, ByteReader& in) {
    ReportResult(kSellTexts, in.U8());
    g_session.m_npcShop = {};
    g_windowMgr.CloseWindow(kItemShopWnd);
    g_windowMgr.CloseWindow(kItemSellWnd);
}

// --- The cash shop

void ReadPoints(ByteReader& in) {
    g_session.m_cashPoints = in.I32();
    g_session.m_freeCashPoints = in.I32();
}

void OnCashGoods(CGameMode&, ByteReader& in) {
    ResetDeal();
    ReadPoints(in);
    ReadGoods(in);
    Show(kItemShopWnd, DealKind::BuyForCash);
    Show(kItemPurchaseWnd, DealKind::BuyForCash);
}

// Takes what was ordered out of the picked items instead of clearing them, because the shop stays
// open and the player can go on picking. If 5 pieces were ordered and there are 7 by now, 2 stay.
void OnCashBought(CGameMode& mode, ByteReader& in) {
    enum { kAll = 0, kPart = 8 };
    NpcShop& shop = g_session.m_npcShop;
    // Ends the wait after a refusal, too. Otherwise `BuyForCash` would ignore all further
    // purchases.
    mode.m_trade.cashDeal.End();
    // The two amounts of points, 4 bytes each, come before the result that says whether they
    // count. They are set aside here and read only after a full or partial purchase, so a refusal
    // leaves the known points as they are.
    const auto counts = in.Bytes(8);
    const int result = in.U16();
    if (result == kAll || result == kPart) {
        ByteReader points(counts);
        ReadPoints(points);
        // Recordings don't contain the order, so all picked items count as ordered.
        if (shop.ordered.IsEmpty() && GetReplayMgr().IsInPlayback()) shop.ordered = shop.bought;
        for (const ItemInfo& item : shop.ordered) shop.bought.RemovePieces(item);
    }
    // After a refusal, only the order is forgotten. The picked items are still in `bought`, and
    // the player can try again.
    shop.ordered.Clear();
    ReportResult(kCashTexts, result);
}

// --- Items that can be converted into others

void OnConvertible(CGameMode&, ByteReader& in) {
    struct Kind {
        int id, first, last;  // The number of the conversion, and its first and last item id.
    };
    // Both ends belong to the range: conversion 1 takes the item ids 990, 991, 992 and 993.
    constexpr Kind kKinds[] = {{1, 990, 993}, {2, 994, 997}};
    const int conversion = in.I32();
    if (g_windowMgr.GetWindow(kItemShopWnd) != nullptr) Ask(kModeCloseShops);
    std::list<ItemInfo> goods;
    const auto kind = std::ranges::find(kKinds, conversion, &Kind::id);
    for (const ItemInfo& item : g_session.m_inventory) {
        const int itemId = item.GetItemId();
        // The test for an unknown conversion must come first, because `kind` points to no entry
        // then. No item is taken in that case, and the windows open with an empty list.
        if (kind == std::end(kKinds) || itemId < kind->first || itemId > kind->last) continue;
        ItemInfo& taken = goods.emplace_back(item);
        taken.price = taken.price2 = 0;
    }
    // The items were collected in a separate list, so this can remove the former goods and picks
    // without touching them.
    g_session.m_npcShop = {};
    g_session.m_npcShop.offered.Assign(std::move(goods));
    Show(kItemShopWnd2, DealKind::Sell);
    // This window gets the number of the conversion instead of a kind of deal, since
    // `SendConversion` has to name it to the server.
    if (UIWindow* window = g_windowMgr.MakeWindow(kItemSellWnd2)) Ask(*window, kBeginConversion, conversion);
}

// --- Requests

template <DealDirection direction>
void RequestDeal(CGameMode& mode, int npc) {
    if (!mode.m_playerDead) PacketWriter(kAskDeal).U32(npc).U8(direction).Send();
}

// Purchases name an item by its id, because the player doesn't have it yet. Sales and conversions
// name it by its index in the inventory.
enum EntryFormat { kCountAndId, kIndexAndCount };

// Writes two numbers for each item. `form` says which ones.
void SendItems(PacketWriter& packet, const ItemList& items, EntryFormat form) {
    for (const ItemInfo& item : items) {
        const auto count = static_cast<std::uint32_t>(item.count);
        if (form == kCountAndId)
            packet.U16(count).U16(item.GetItemId());
        else
            packet.U16(item.itemIndex).U16(count);
    }
    packet.Send();
}

// `header` is the number of bytes before the first item, and each item takes two numbers of 2
// bytes. In the cash shop, the points (4) and the number of items (2) raise the header from 4 to
// 10, so 20 items make 90 bytes.
bool IsTooLong(const ItemList& items, std::size_t header) {
    return header + 4 * static_cast<std::size_t>(items.Count()) > kMaxDealBytes;
}

void SendDeal(const CGameMode& mode, PacketId packetId, const ItemList& items, EntryFormat form, int basket) {
    g_windowMgr.CloseWindow(kItemShopWnd);
    g_windowMgr.CloseWindow(basket);
    if (IsTooLong(items, 4)) return;
    PacketWriter packet(packetId);
    // With nothing picked or a dead player, no packet is sent, but the deal still ends and its
    // lists are cleared.
    if (!items.IsEmpty() && !mode.m_playerDead) SendItems(packet, items, form);
    // `items` refers to a list inside `m_npcShop`, so this must stay after the sending.
    g_session.m_npcShop = {};
}

void Buy(CGameMode& mode) {
    SendDeal(mode, kAskBuy, g_session.m_npcShop.bought, kCountAndId, kItemPurchaseWnd);
}
void Sell(CGameMode& mode) {
    SendDeal(mode, kAskSell, g_session.m_npcShop.sold, kIndexAndCount, kItemSellWnd);
}

// The shop stays open with its goods. The picked items stay in the list until the server has confirmed the
// purchase.
void BuyForCash(CGameMode& mode, int points) {
    const ItemList& items = g_session.m_npcShop.bought;
    if (items.IsEmpty() || mode.m_playerDead || mode.m_trade.cashDeal.IsWaiting() || IsTooLong(items, 10))
        return;
    // Blocks another purchase until `OnCashBought` has the server's answer, so a second click
    // can't buy the same items twice.
    mode.m_trade.cashDeal.Begin();
    // A copy is needed because the picked items may change before the answer comes, and only what
    // was really sent may be removed then.
    g_session.m_npcShop.ordered = items;
    PacketWriter packet(kAskBuyForCash);
    packet.U32(points).U16(items.Count());
    SendItems(packet, items, kCountAndId);
}

// Confirming and cancelling use the same packet. To cancel, the list is empty and the number after
// the conversion is 0. A confirmation without picked items therefore looks the same to the server
// as cancelling.
template <bool isWanted>
void SendConversion(CGameMode&, int conversion) {
    const ItemList items = isWanted ? g_session.m_npcShop.sold : ItemList();
    if (IsTooLong(items, 12)) return;
    PacketWriter packet(kAskConvert);
    SendItems(packet.U32(conversion).U32(!items.IsEmpty()), items, kIndexAndCount);
    g_session.m_npcShop = {};
}

// Closes all shops, and the conversation with an NPC, unless the NPC is waiting for a number or a text.
void CloseShops(CGameMode& mode) {
    // The windows for converting items are missing here. They are ended with `kEndDeal`, as in
    // `ResetDeal`. The lists in `m_npcShop` aren't cleared either, so callers that need them empty
    // do it themselves.
    constexpr int kWindows[] = {kChooseWnd,
                                kChooseSellBuyWnd,
                                kItemShopWnd,
                                kItemPurchaseWnd,
                                kItemSellWnd,
                                kMerchantItemShopWnd,
                                kMerchantItemPurchaseWnd,
                                kItemCollectionWnd,
                                kItemParamChangeDisplayWnd,
                                kBuyingStoreShopWnd,
                                kBuyingStoreSellWnd,
                                kBuyingStoreSellMirrorWnd};
    mode.m_shopOwnerId = 0;
    for (const int id : kWindows) g_windowMgr.CloseWindow(id);
    const bool isAsked = g_windowMgr.GetWindow(kNpcEditDialogWnd) != nullptr ||
                         g_windowMgr.GetWindow(kNpcTextEditDialogWnd) != nullptr;
    if (!isAsked) g_windowMgr.CloseWindow(kSayDialogWnd);
    Ask(kModeShowIllustration, "", PictureLayout::None);
}

// clang-format off
constexpr GamePacket kNpcShopsPackets[] = {
    {kTellDealOffered, OnChooseDeal},
    {kTellGoods,       OnGoods},
    {kTellWantedItems, OnSellableItems},
    {kTellBought,      OnBought},
    {kTellSold,        OnSold},
    {kTellCashGoods,   OnCashGoods},
    {kTellCashBought,  OnCashBought},
    {kTellConversions, OnConvertible},
};
constexpr GameMessage kNpcShopsMessages[] = {
    On<kModeBuyFromNpc, Buy>,
    On<kModeSellToNpc, Sell>,
    On<kModeOpenBuying, RequestDeal<kDealToBuy>>,
    On<kModeOpenSelling, RequestDeal<kDealToSell>>,
    On<kModeCloseShops, CloseShops>,
    On<kModeBuyForCash, BuyForCash>,
    On<kModeConvertItems, SendConversion<true>>,
    On<kModeCancelConversion, SendConversion<false>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kNpcShopsHandlers{kNpcShopsPackets, kNpcShopsMessages, {}};
