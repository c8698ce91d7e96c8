// What the player offers in a trade has left his list of items, while the server counts it in until the trade
// is done. So its counts have to be compared with both.
#pragma once

#include "session/items/item_info.h"

int CountOffered(int itemIndex);
void ForgetPastOffers();            // of a trade that is over: the partner has them
void TakeBackOffer(int itemIndex);  // this one item, into the inventory
void TakeBackOffers();  // all, and the zeny, while the trade is open: once it is done, the partner has them

// Pieces that are to go into something that he makes have left it, too.
void ReturnChosenMaterials(int itemIndex = kEveryItem);
