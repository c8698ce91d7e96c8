// How packets describe items: one record in several forms, which grew over time.
#pragma once

#include <cstddef>
#include <vector>

#include "core/byte_reader.h"
#include "session/items/item_info.h"

struct ItemFormat {
    bool isEquipment = false;  // one piece that can be worn; else a stack
    bool hasCards = false;
    bool hasTime = false;  // when it expires
    bool hasKind = false;  // and the look of what is worn

    constexpr std::size_t Size() const {
        return 10 + (isEquipment ? 2u : 0u) + (hasCards ? 8u : 0u) + (hasTime ? 4u : 0u) +
               (hasKind ? 4u : 0u);
    }
};
inline constexpr ItemFormat kStackFormat{};
inline constexpr ItemFormat kStackFormatWithCards{.hasCards = true};
inline constexpr ItemFormat kStackFormatWithTime{.hasCards = true, .hasTime = true};
inline constexpr ItemFormat kEquipFormat{.isEquipment = true, .hasCards = true};
inline constexpr ItemFormat kEquipFormatWithTime{.isEquipment = true, .hasCards = true, .hasTime = true};
inline constexpr ItemFormat kFullEquipFormat{
    .isEquipment = true, .hasCards = true, .hasTime = true, .hasKind = true};

// All that follow in the packet; the rest of one that is cut short is ignored.
std::vector<ItemInfo> ReadItems(ByteReader& in, const ItemFormat& form);

void ReadCards(ByteReader& in, ItemInfo& item);
// What packets about a single item tell of its state: identified, damaged, refined, cards.
void ReadCondition(ByteReader& in, ItemInfo& item);
