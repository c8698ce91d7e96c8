// What the player offers in a trade has left the inventory, but the server counts it as part of the inventory
// until the trade is done. So its counts have to be compared with the sum of both.
#pragma once

#include "session/items/item_info.h"

int CountOffered(int itemIndex);
// Clears the offers of a trade that is over. The partner has them now.
void ForgetPastOffers();
// Puts this item back into the inventory.
void TakeBackOffer(int itemIndex);
// Puts all items and the zeny back while the trade is open. Does nothing after the trade, because the partner
// has them then.
void TakeBackOffers();

// Materials that the player has chosen for making an item have left the inventory, too. This puts them back.
void ReturnChosenMaterials(int itemIndex = kEveryItem);
