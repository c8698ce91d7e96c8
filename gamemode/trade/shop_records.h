// The goods of players' shops, as the server lists them.
#pragma once

#include "core/byte_reader.h"
#include "session/session.h"

// Both read to the end of the packet and hand each on; the rest of one that is cut short is ignored.
void ReadShopGoods(ByteReader& in, void (CSession::*add)(const ItemInfo&));
void ReadWantedGoods(ByteReader& in, void (CSession::*add)(const ItemInfo&));  // of buying stores
