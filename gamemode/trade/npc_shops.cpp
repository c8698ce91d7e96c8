// Shops of the game: what they offer and take, and what came of a deal. The cash shop is one of them.
#include <algorithm>
#include <array>

#include "gamemode/game_mode.h"
#include "gamemode/items/item_requests.h"
#include "gamemode/subjects.h"
#include "gamemode/system/reports.h"
#include "render/msg_strings.h"
#include "session/item_bag.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr std::size_t kLength = 2;          // of the packet; a list begins behind it
constexpr std::size_t kLongestDeal = 2048;  // bytes that the server takes

void Show(int windowId, int mode = 0, int mode2 = 0) {
    UIWindow* const window = g_windowMgr.MakeWindow(windowId);
    if (window == nullptr) return;
    window->SendMsg(nullptr, kUISetMode, mode, mode2);
    window->SendMsg(nullptr, kUIRefreshItem);
}

// What was begun with another one is over.
void BeginDeal() {
    // A conversion keeps its items in the same lists.
    g_windowMgr.SendToWindow(kItemSellWnd2, kUICommand, kIdCancel);
    for (const int id : {kItemShopWnd, kItemPurchaseWnd, kItemSellWnd}) g_windowMgr.CloseWindow(id);
    g_session.ClearShopLists();
}

// ---- What a shop offers and takes

void OnChooseDeal(CGameMode&, ByteReader& in) {
    const int npcId = in.I32();
    BeginDeal();
    if (UIWindow* question = g_windowMgr.MakeWindow(kChooseSellBuyWnd)) Ask(*question, kAskForDeal, npcId);
}

void ReadGoods(ByteReader& in) {
    constexpr std::size_t kEntry = 11;
    constexpr int kOfNobody = -1;
    while (in.Left() >= kEntry) {
        // One after the other, as the braces have it.
        const ShopEntry entry{.index = kOfNobody,
                              .price = in.I32(),
                              .price2 = in.I32(),
                              .type = in.U8(),
                              .identified = true,
                              .itemName = std::to_string(in.U16())};
        g_session.SetShopItems(entry, false);
    }
}

void OnGoods(CGameMode&, ByteReader& in) {
    in.Skip(kLength);
    BeginDeal();
    ReadGoods(in);
    Show(kItemShopWnd);
    Show(kItemPurchaseWnd);
}

// Of what the player has.
ShopEntry MakeEntry(const ItemInfo& item, int price, int price2) {
    return {item.m_itemIndex, price, price2, item.m_type, item.m_identified, item.m_itemName};
}

void OnWanted(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntry = 10;
    in.Skip(kLength);
    BeginDeal();
    while (in.Left() >= kEntry) {
        const ItemInfo* const item = g_session.m_inventory.Find(in.U16());
        const int price = in.I32(), price2 = in.I32();
        if (item != nullptr) g_session.SetShopItems(MakeEntry(*item, price, price2), true);
    }
    constexpr int kSelling = 1;
    Show(kItemShopWnd, kSelling);
    Show(kItemSellWnd);
}

// ---- What came of it

struct ResultLine {
    int result, message;
    std::uint32_t color = kRefusalColor;
};
constexpr ResultLine kBuyLines[] = {{0, 54, kCyanColor}, {1, 55}, {2, 56}, {3, 221}, {9, 1940}};
constexpr ResultLine kSellLines[] = {{0, 54, kCyanColor}, {1, 57}};
constexpr ResultLine kCashLines[] = {{0, 54, kCyanColor}, {1, 1227}, {2, 1228}, {3, 56},   {4, 1229},
                                     {5, 1230},           {6, 1254}, {7, 1813}, {8, 1814}, {9, 1572}};

void TellResult(std::span<const ResultLine> lines, int result) {
    const auto line = std::ranges::find(lines, result, &ResultLine::result);
    if (line != lines.end()) Report(MsgStr(line->message), line->color);
}

void OnBought(CGameMode&, ByteReader& in) {
    TellResult(kBuyLines, in.U8());
    g_windowMgr.CloseWindow(kItemShopWnd);
    g_windowMgr.CloseWindow(kItemPurchaseWnd);
}

void OnSold(CGameMode&, ByteReader& in) {
    TellResult(kSellLines, in.U8());
    g_session.ClearShopLists();
    g_windowMgr.CloseWindow(kItemShopWnd);
    g_windowMgr.CloseWindow(kItemSellWnd);
}

// ---- The cash shop

void ReadPoints(ByteReader& in) {
    g_session.m_cashPoints = in.I32();
    g_session.m_freeCashPoints = in.I32();
}

void OnCashGoods(CGameMode&, ByteReader& in) {
    constexpr int kCash = 1;
    in.Skip(kLength);
    BeginDeal();
    ReadPoints(in);
    ReadGoods(in);
    Show(kItemShopWnd, 0, kCash);
    Show(kItemPurchaseWnd, kCash);
}

void OnCashBought(CGameMode&, ByteReader& in) {
    enum { kAll = 0, kPart = 8 };
    const auto counts = in.Bytes(8);
    const int result = in.U16();
    if (result == kAll || result == kPart) {
        ByteReader points(counts);
        ReadPoints(points);
        if (UIWindow* shop = g_windowMgr.GetWindow(kItemShopWnd)) shop->InvalidateAll();
    }
    TellResult(kCashLines, result);
}

// ---- Items that can be converted into others

void OnConvertible(CGameMode&, ByteReader& in) {
    struct Kind {
        int id, first, last;  // items
    };
    constexpr Kind kKinds[] = {{1, 990, 993}, {2, 994, 997}};
    const int conversion = in.I32();
    if (g_windowMgr.GetWindow(kItemShopWnd) != nullptr) Ask(kModeCloseShops);
    g_session.ClearShopLists();
    const auto kind = std::ranges::find(kKinds, conversion, &Kind::id);
    for (const ItemInfo& item : g_session.m_inventory) {
        const int itemId = item.GetItemId();
        if (kind == std::end(kKinds) || itemId < kind->first || itemId > kind->last) continue;
        g_session.SetShopItems(MakeEntry(item, 0, 0), true);
    }
    constexpr int kSelling = 1;
    Show(kItemShopWnd2, kSelling);
    if (UIWindow* window = g_windowMgr.MakeWindow(kItemSellWnd2))
        window->SendMsg(nullptr, kUIRefreshItem, conversion);
}

// ---- What the player asks for

template <int choice>
void Choose(CGameMode& mode, int npc) {
    if (!mode.m_playerDead) PacketWriter(0xc5).U32(npc).U8(choice).Send();
}

enum EntryForm { kCountAndId, kIndexAndCount };

// Two words for each item.
void Send(PacketWriter& packet, const ItemList& items, EntryForm form) {
    for (const ItemInfo& item : items) {
        const auto count = static_cast<std::uint32_t>(item.m_count);
        if (form == kCountAndId)
            packet.U16(count).U16(static_cast<std::uint32_t>(item.GetItemId()));
        else
            packet.U16(static_cast<std::uint32_t>(item.m_itemIndex)).U16(count);
    }
    packet.Send();
}

bool IsTooLong(const ItemList& items, std::size_t header) { return header + 4 * items.size() > kLongestDeal; }

void Deal(const CGameMode& mode, std::uint16_t packetId, const ItemList& items, EntryForm form, int basket) {
    g_windowMgr.CloseWindow(kItemShopWnd);
    g_windowMgr.CloseWindow(basket);
    if (IsTooLong(items, 4)) return;
    PacketWriter packet(packetId);
    if (!items.empty() && !mode.m_playerDead) Send(packet, items, form);
    g_session.ClearShopLists();
}

void Buy(CGameMode& mode) { Deal(mode, 0xc8, g_session.m_purchaseItems, kCountAndId, kItemPurchaseWnd); }
void Sell(CGameMode& mode) { Deal(mode, 0xc9, g_session.m_sellItems, kIndexAndCount, kItemSellWnd); }

// The shop stays open, and so does its list of goods.
void BuyForCash(CGameMode& mode, int points) {
    ItemList& items = g_session.m_purchaseItems;
    if (IsTooLong(items, 10)) return;
    PacketWriter packet(0x288);
    packet.U32(points).U16(static_cast<std::uint32_t>(items.size()));
    if (!items.empty() && !mode.m_playerDead) Send(packet, items, kCountAndId);
    items.clear();
}

template <bool isWanted>
void Convert(CGameMode&, int conversion) {
    const ItemList items = isWanted ? g_session.m_sellItems : ItemList();
    if (IsTooLong(items, 12)) return;
    PacketWriter packet(0x7e4);
    Send(packet.U32(conversion).U32(!items.empty()), items, kIndexAndCount);
    g_session.ClearShopLists();
}

// Whoever the player dealt or talked with.
void CloseShops(CGameMode& mode) {
    constexpr int kWindows[] = {kSayDialogWnd,
                                kChooseWnd,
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
    constexpr int kNoPicture = -1;
    Ask(kModeShowIllustration, "", kNoPicture);
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x0c4, 6,  OnChooseDeal},
    {0x0c6, 4,  OnGoods},
    {0x0c7, 4,  OnWanted},
    {0x0ca, 3,  OnBought},
    {0x0cb, 3,  OnSold},
    {0x287, 12, OnCashGoods},
    {0x289, 12, OnCashBought},
    {0x7e3, 6,  OnConvertible},
};
constexpr GameMessage kMessages[] = {
    On<kModeBuyFromNpc, Buy>,
    On<kModeSellToNpc, Sell>,
    On<kModeOpenBuying, Choose<0>>,
    On<kModeOpenSelling, Choose<1>>,
    On<kModeCloseShops, CloseShops>,
    On<kModeBuyForCash, BuyForCash>,
    On<kModeSellForPoints, Convert<true>>,
    On<kModeCancelSellForPoints, Convert<false>>,
};
// clang-format on

}  // namespace

constinit const GameSubject kNpcShopsSubject{kPackets, kMessages, {}};
