// The goods of players' shops, as the server lists them.
#pragma once

#include "core/byte_reader.h"

class ItemList;

// Both read to the end of the packet, in place of what the bag held; the rest of one that is cut short is
// ignored.
void ReadShopGoods(ByteReader& in, ItemList& goods);
void ReadWantedGoods(ByteReader& in, ItemList& goods);  // of buying stores
