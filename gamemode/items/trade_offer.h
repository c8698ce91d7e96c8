// What the player offers in a trade has left his list of items, while the server counts it in until the trade
// is done. So its counts have to be compared with both.
#pragma once

int CountOffered(int itemIndex);
void TakeBackOffer(int itemIndex);  // this one item, into the inventory
