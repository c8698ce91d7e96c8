// The goods of players' shops, as the server lists them.
#pragma once

#include "core/byte_reader.h"

class ItemList;

// Both functions replace the contents of `goods` with the records up to the end of the packet. A truncated
// last record is ignored.
void ReadShopGoods(ByteReader& in, ItemList& goods);
void ReadWantedGoods(ByteReader& in, ItemList& goods);  // For buying stores, whose owners buy items.
