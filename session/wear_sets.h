// Sets of worn items: the player's two, and the two of a player whose equipment is being viewed.
#pragma once

#include <array>

#include "session/item_info.h"

inline constexpr int kEquipSlots = 10;
using ItemSet = std::array<ItemInfo, kEquipSlots>;

void ClearSet(ItemSet& set);
ItemInfo GetFromSet(const ItemSet& set, int slot);   // an empty record for a slot that there isn't
void WearInSet(ItemSet& set, const ItemInfo& item);  // in each slot that its wear state covers
