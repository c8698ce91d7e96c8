// What the player offers in a trade. Offered items leave the inventory of the client, but the server still
// counts them as part of it until the trade is done. So subtract `CountOffered` from the server's count to
// get the pieces in the inventory.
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
