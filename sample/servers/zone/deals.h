// What players have begun with one another: a trade, or a shop of their own.
#pragma once

#include <string>
#include <vector>

struct SampleInventory;
struct ZoneActor;

struct Exchange {
    struct Item {
        int index, count;
    };
    int partnerId = 0;  // 0: he doesn't trade
    int askedBy = 0;    // 0: nobody waits for his answer
    std::vector<Item> items;
    int zeny = 0;
    bool isLocked = false, isAgreed = false;
};

struct PlayerShop {
    struct Goods {
        int index;  // in its owner's cart; counted from 1 in a buying store
        int itemId, count, price;
    };
    std::string title;
    std::vector<Goods> goods;  // none: it is closed
    bool isBuying = false;
    int limit = 0;  // in zeny, of a buying store
};

void SendZeny(ZoneActor& player);       // npc_shop.cpp
void Pay(ZoneActor& player, int zeny);  // below 0: he gets it

// --- What residents may offer him
void OfferDeal(ZoneActor& player, int npcId);  // npc_shop.cpp: to buy and to sell
void OpenStorage(ZoneActor& player);           // storage.cpp
void OfferShopSetup(ZoneActor& player);        // player_shops.cpp
void OfferBuyingStoreSetup(ZoneActor& player);

SampleInventory& GetCart(ZoneActor& player);                 // storage.cpp
void TakeFromCart(ZoneActor& player, int index, int count);  // and tell him
