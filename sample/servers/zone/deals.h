// What players have begun with one another: a trade, or a shop of their own.
#pragma once

#include <string>
#include <vector>

struct Bag;
struct Being;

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

struct Stall {
    struct Goods {
        int index;  // in its owner's cart; counted from 1 in a buying store
        int itemId, count, price;
    };
    std::string title;
    std::vector<Goods> goods;  // none: it is closed
    bool isBuying = false;
    int limit = 0;  // in zeny, of a buying store
};

void TellZeny(Being& player);       // shops.cpp
void Pay(Being& player, int zeny);  // below 0: he gets it

// --- What residents may offer him
void OfferDeal(Being& player, int npcId);  // shops.cpp: to buy and to sell
void OpenStorage(Being& player);           // storage.cpp
void OfferStall(Being& player);            // stalls.cpp
void OfferBuyingStore(Being& player);

Bag& CartOf(Being& player);                              // storage.cpp
void TakeFromCart(Being& player, int index, int count);  // and tell him
