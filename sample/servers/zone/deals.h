// Trades between two players, and the shops that players open. In a usual shop the owner sells items, and in
// a buying store the owner buys them.
#pragma once

#include <string>
#include <vector>

struct SampleItemList;
struct ZoneActor;

struct Exchange {
    struct Item {
        int index, count;
    };
    int partnerId = 0;  // 0 if the player isn't trading.
    int askedBy = 0;    // The id of the player who has asked for a trade and waits for the answer, or 0.
    std::vector<Item> items;
    int zeny = 0;
    bool isLocked = false, isAgreed = false;
};

struct PlayerShop {
    struct Goods {
        int index;  // The item's index in the owner's cart. In a buying store, the goods are numbered from 1.
        int itemId, count, price;
    };
    std::string title;
    std::vector<Goods> goods;  // Empty if the shop is closed.
    bool isBuying = false;
    int limit = 0;  // How many zeny a buying store may still spend.
};

void SendZeny(ZoneActor& player);       // Defined in npc_shop.cpp.
void Pay(ZoneActor& player, int zeny);  // Takes zeny from the player. A negative amount gives them.

// --- What NPCs offer a player
void OfferDeal(ZoneActor& player, int npcId);  // Defined in npc_shop.cpp. Offers to buy and to sell.
void OpenStorage(ZoneActor& player);           // Defined in storage.cpp.
void OfferShopSetup(ZoneActor& player);        // Defined in player_shops.cpp.
void OfferBuyingStoreSetup(ZoneActor& player);

SampleItemList& GetCart(ZoneActor& player);  // Defined in storage.cpp.
// Removes the items from the cart on the server, and from the cart that the client shows.
void TakeFromCart(ZoneActor& player, int index, int count);
