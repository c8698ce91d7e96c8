// A player makes random trades, each of which may interrupt the one before. The client and the server must
// always agree on what the player owns.
#include <gtest/gtest.h>

#include <random>
#include <set>

#include "sample/content_ids.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/deals.h"
#include "sample/servers/zone/zone_actor.h"
#include "session/actor_options.h"
#include "session/character/player_state.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "session/post/auctions.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "session/trade/exchange.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "tests/end_to_end/player.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/item.h"

namespace {

// --- The player's items, as the client and the server know them

using Belongings = std::set<std::string>;

// Writes one stack as a line of text, for example "bag 3: 5 x 501" for five pieces of item 501 at
// index 3. Both sides use this one format, so equal belongings give equal strings, and a failed
// comparison can be read directly. The parentheses make a std::string first, because two plain
// character pointers can't be added.
std::string Describe(const char* place, int index, int itemId, int count) {
    return place + (" " + std::to_string(index)) + ": " + std::to_string(count) + " x " +
           std::to_string(itemId);
}

// Adds the client's stacks. The index is part of each line, so two stacks of the same item stay
// apart in the set. Two stacks with the same place, index, item and count would collapse into one
// line.
void AddItems(Belongings& list, const char* place, const ItemList& bag) {
    for (const ItemInfo& item : bag) {
        EXPECT_TRUE(item.count == 1 || !IsEquipItemType(item.type)) << "equipment can't be stacked";
        list.insert(Describe(place, item.itemIndex, item.GetItemId(), item.count));
    }
}
// The server keeps worn items in the same list as the others and marks them with a nonzero `worn`.
// The client has a separate list for them. So worn items get the label "worn" here, whichever
// place was passed, to match the lines that `ListClientItems` makes.
void AddItems(Belongings& list, const char* place, const SampleItemList& bag) {
    for (const SampleItem& item : bag.items)
        list.insert(Describe(item.worn == 0 ? place : "worn", item.index, item.itemId, item.count));
}

bool IsOpen(int windowId) { return g_windowMgr.GetWindow(windowId) != nullptr; }
// The `::` reaches the global function. Without it, the lookup would stop at this function, which
// takes no argument.
bool HasCart() { return ::HasCart(g_session.m_playerOption); }

// Builds the client's side of the comparison from the session alone. It must name places and sums
// exactly as `ListServerItems` does, so a new section has to be added to both.
Belongings ListClientItems() {
    // Items that the player offers in a trade still belong to the player.
    ItemList bag = g_session.m_inventory;
    int zeny = g_session.m_zeny;
    // The offer counts only while the trade window is open, so leftovers of an earlier trade don't
    // matter. With 500 zeny in the purse and 200 in the offer, the line says "zeny 700". `bag` and
    // `zeny` are local copies, so the session itself doesn't change.
    if (IsOpen(kExchangeWnd)) {
        for (const ItemInfo& item : g_session.m_exchange.mine) bag.Add(item);
        zeny += g_session.m_exchange.myZeny;
    }
    // The "arrows" line holds the index of the chosen ammunition, not a number of pieces.
    Belongings list{"zeny " + std::to_string(zeny), "weight " + std::to_string(g_session.m_status.weight),
                    "arrows " + std::to_string(g_session.m_equipment.ammoIndex)};
    AddItems(list, "bag", bag);
    // Slots with a count of 0 are empty. An item that fills two slots gives the same line twice,
    // and the set keeps it once.
    for (const ItemInfo& item : g_session.m_equipment.worn) {
        if (item.count != 0) list.insert(Describe("worn", item.itemIndex, item.GetItemId(), item.count));
    }
    // The storage is compared only while its window is open. Both lists ask the same client
    // window, and the same client option for the cart, so a section is either in both of them or
    // in neither.
    if (IsOpen(kItemStoreWnd)) AddItems(list, "storage", g_session.m_storage.items);
    if (HasCart()) AddItems(list, "cart", g_session.m_cart.items);
    return list;
}

// Reads the server's own data, without any packets. Offered items need no special treatment here,
// because the comparison expects them to be still in the server's bag until a trade is concluded.
Belongings ListServerItems(ZoneActor& player) {
    const SampleItemList& bag = GetInventory(player);
    // The server's weight is ten times as fine as the client's number. The division drops the
    // remainder, so 1234 becomes 123.
    Belongings list{"zeny " + std::to_string(bag.zeny), "weight " + std::to_string(GetWeight(bag) / 10),
                    "arrows " + std::to_string(bag.ammunitionIndex)};
    AddItems(list, "bag", bag);
    if (IsOpen(kItemStoreWnd)) AddItems(list, "storage", player.account->storage);
    if (HasCart()) AddItems(list, "cart", GetCart(player));
    return list;
}

// --- Random choices

std::minstd_rand g_random;
// Returns a number from 0 to count - 1. The count must be above 0, because a remainder of a
// division by zero is undefined. Callers therefore check for empty lists first.
int GetRandom(int count) { return static_cast<int>(g_random() % static_cast<unsigned>(count)); }

// Returns a random item of the list with a random number of pieces. The number may be one too high.
ItemInfo PickRandomItem(const ItemList& bag) {
    // An empty list gives an empty item, and `GetRandom` is never asked for a choice out of none.
    if (bag.IsEmpty()) return {};
    ItemInfo item = *bag.At(GetRandom(bag.Count()));
    // A stack of 3 gives 1 + (0 to 3), so 1 to 4 pieces. With 4, the request asks for more than
    // the player has, and both sides must still agree afterwards. `item` is a copy, so the list
    // keeps its real count.
    item.count = 1 + GetRandom(item.count + 1);
    return item;
}

// --- Trades

template <const auto& request>
void Move(const ItemList& from) {
    // The request is a template parameter, so one function serves requests of different types, and
    // a row of `kDeals` only names the request and the source list. An empty source sends nothing.
    const ItemInfo item = PickRandomItem(from);
    if (!item.IsEmpty()) Ask(request, item.itemIndex, item.count);
}

// Takes the first item on the ground that the client knows, which may be one that an earlier deal
// dropped.
void PickUp() {
    const auto& items = GetWorld()->GetItems();
    if (!items.empty()) Ask(kModePickUp, items.front()->m_objectId);
}
void Wear() {
    // A location of 0 means that there is no slot for the item, so nothing is asked. The random
    // count plays no part here.
    const ItemInfo item = PickRandomItem(g_session.m_inventory);
    if (item.location != 0) Ask(kModeWearItem, item.itemIndex, item.location);
}
// Serves both the buying and the selling rows, because both fill the same `offered` list. An item
// with an index above 0 is the player's own and goes to the sell list, perhaps with one piece too
// many. Other goods get a fresh count of 1 to 3.
void PickGoods() {
    ItemInfo item = PickRandomItem(g_session.m_npcShop.offered);
    if (item.itemIndex > 0) return MoveToSellList(item);
    item.count = 1 + GetRandom(3);
    if (!item.IsEmpty()) g_session.m_npcShop.bought.Add(item);
}
// The picks are cleared first, because `SellToStore` fills the same list and an old pick would be
// traded again. The count is chosen anew, from 1 to 4, whatever the shop has in stock.
void BuyFromShop() {
    VisitedShop& shop = g_session.m_visitedShop;
    shop.picked.Clear();
    ItemInfo item = PickRandomItem(shop.offered);
    if (item.IsEmpty()) return;
    item.count = 1 + GetRandom(4);
    shop.picked.Add(item);
    Ask(kModeBuyFromShop, kShopKeeper, kShopKeeper);
}
// The picked item comes from the inventory, not from the store's offer. So the request may name
// something that the store doesn't buy, or one piece too many.
void SellToStore() {
    VisitedShop& shop = g_session.m_visitedShop;
    shop.picked.Clear();
    const ItemInfo item = PickRandomItem(g_session.m_inventory);
    if (item.IsEmpty()) return;
    shop.picked.Add(item);
    Ask(kModeSellToBuyingStore, kBuyer, kBuyer);
}
// The request is sent even if the cart is empty. Then it asks for a shop without goods.
void OpenShop() {
    ItemList& goods = g_session.m_ownShop.setUp;
    goods.Clear();
    const ItemInfo item = PickRandomItem(g_session.m_cart.items);
    if (!item.IsEmpty()) goods.Add(item);
    Ask(kModeOpenShop, "Odds and ends", true);
}
void TakeItemsFromMail() {
    const auto& letters = g_session.m_mail.list;
    if (!letters.empty())
        Ask(kModeTakeMailItems, letters[GetRandom(static_cast<int>(letters.size()))].mailId);
}
// Half of the bids pay the price for buying at once. The others go one above the current price, so
// 101 for an auction that stands at 100.
void BuyAtAuction() {
    const auto& auctions = *g_session.m_auction.list;
    if (auctions.empty()) return;
    const AuctionItemInfo& auction = auctions[GetRandom(static_cast<int>(auctions.size()))];
    Ask(kModeBid, auction.auctionId, GetRandom(2) == 0 ? auction.buyNowPrice : auction.currentPrice + 1);
}

// One row of the table below. `begin` starts the deal and returns without waiting for the server.
// Many rows don't check whether they fit the moment, such as locking an offer without a trade, and
// the belongings must agree after those too. The lambdas can be stored as plain function pointers
// because they capture nothing.
struct Deal {
    const char* name;
    void (*begin)();
};
// clang-format off
constexpr Deal kDeals[] = {
    {"use an item",                [] { Ask(kModeUseItem, PickRandomItem(g_session.m_inventory).itemIndex); }},
    {"drop an item",               [] { Move<kModeDropItem>(g_session.m_inventory); }},
    {"pick up an item",            PickUp},
    {"equip an item",              Wear},
    {"take off an item",           [] { for (int slot = kAmmoSlot; slot >= 0 && !Ask(kModeTakeOffItem, slot, false); --slot) {} }},
    {"open the storage",           [] { ChooseNpcAnswer(kInnkeeper, 1); }},
    {"inventory to storage",       [] { if (IsOpen(kItemStoreWnd)) Move<kModeInventoryToStorage>(g_session.m_inventory); }},
    {"storage to inventory",       [] { Move<kModeStorageToInventory>(g_session.m_storage.items); }},
    {"inventory to cart",          [] { Move<kModeInventoryToCart>(g_session.m_inventory); }},
    {"open a shop",                OpenShop},
    {"close the shop",             [] { Ask(kModeCloseShop); }},
    {"cart to inventory",          [] { Move<kModeCartToInventory>(g_session.m_cart.items); }},
    {"storage to cart",            [] { Move<kModeStorageToCart>(g_session.m_storage.items); }},
    {"cart to storage",            [] { if (IsOpen(kItemStoreWnd)) Move<kModeCartToStorage>(g_session.m_cart.items); }},
    {"close the storage",          [] { Ask(kModeCloseStorage); }},
    {"lend or give back a cart",   [] { ChooseNpcAnswer(kGuide, 1); }},
    {"see the merchant's goods",   [] { Ask(kModeOpenBuying, kTrader); }},
    {"pick goods to buy",          PickGoods},
    {"buy the goods",              [] { Ask(kModeBuyFromNpc); }},
    {"see what the merchant buys", [] { Ask(kModeOpenSelling, kTrader); }},
    {"pick items to sell",         PickGoods},
    {"sell the items",             [] { Ask(kModeSellToNpc); }},
    {"ask for a trade",            [] { Ask(kModeAskExchange, kNeighbour); }},
    {"offer an item",              [] { if (IsOpen(kExchangeWnd)) Move<kModeAddToExchange>(g_session.m_inventory); }},
    {"offer zeny",                 [] { if (IsOpen(kExchangeWnd)) Ask(kModeAddToExchange, 0, GetRandom(2000)); }},
    {"lock the offer",             [] { Ask(kModeLockExchange); }},
    {"conclude the trade",         [] { Ask(kModeConcludeExchange); }},
    {"cancel the trade",           [] { Ask(kModeCancelExchange); }},
    {"visit a shop",               [] { Ask(kModeVisitShop, kShopKeeper); }},
    {"buy in the shop",            BuyFromShop},
    {"visit a buying store",       [] { Ask(kModeVisitBuyingStore, kBuyer); }},
    {"sell in the buying store",   SellToStore},
    {"attach an item to a mail",   [] { Move<kModeAttachToMail>(g_session.m_inventory); }},
    {"attach zeny to the mail",    [] { Ask(kModeAttachToMail, 0, 1 + GetRandom(1000)); }},
    {"send the mail",              [] { Ask(kModeSendMail, GetRandom(2) == 0 ? g_session.GetCharName() : kNeighbourName, "Hello", "\x02Hi"); }},
    {"see the mail",               [] { ChooseNpcAnswer(kPostman, 1); }},
    {"take items from a mail",     TakeItemsFromMail},
    {"attach another item",        [] { Move<kModeAttachToMail>(g_session.m_inventory); }},
    {"take attachments back",      [] { Ask(kModeResetMailItems, MailReset{GetRandom(3)}); }},
    {"see the auctions",           [] { ChooseNpcAnswer(kPostman, 2); }},
    {"bid in an auction",          BuyAtAuction},
    {"choose an item to auction",  [] { Move<kModeSetAuctionItem>(g_session.m_inventory); }},
    {"begin the auction",          [] { Ask(kModeCreateAuction, 10, 20, 1); }},
    {"cancel the new auction",     [] { Ask(kModeResetAuction, kResetAuction); }},
};
// clang-format on

PlayTask MakeRandomDeals(Player& player) {
    // The fixed seed gives the same choices in each run, so a failure can be repeated. Adding a
    // row or another call of `GetRandom` changes the whole sequence after it.
    g_random.seed(1);
    co_await LogIn(player, "gambler");
    co_await player.WaitUntil([] { return !g_session.m_inventory.IsEmpty(); });
    Pay(player.GetActorOnServer(), -50000);
    std::string deals;
    int last = 0;
    // Stops after the first failure, so the last name in `deals` is the deal that broke the
    // agreement.
    for (int i = 0; i < 150 && !testing::Test::HasFailure(); ++i) {
        // The steps of a trade follow each other in `kDeals`. So the test mostly continues with the next row,
        // and some trades are completed.
        constexpr int kCount = std::size(kDeals);
        // In one case out of four, the test jumps to a random row. Otherwise it takes the next
        // one, and the remainder leads from the last row back to row 0.
        last = (GetRandom(4) == 0 ? GetRandom(kCount) : last + 1) % kCount;
        kDeals[last].begin();
        deals += std::string("\n") + kDeals[last].name;
        // Waits for the response, and for the packets that follow it.
        co_await player.WaitUntil([frames = 0]() mutable { return ++frames > 5; });
        // The key press is only queued here. It happens during the wait of the next round, after
        // the next deal has begun, so a box can still be open when that deal starts.
        if (g_windowMgr.IsModalOpen()) player.PressKey(platform::kKeyEnter);
        EXPECT_EQ(ListClientItems(), ListServerItems(player.GetActorOnServer()))
            << "after these deals:" << deals;
    }
}

}  // namespace

TEST(RandomDeals, LeaveClientAndServerInAgreement) { Player().Play(MakeRandomDeals); }
