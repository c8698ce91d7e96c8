// How packets describe items. The record has several formats, because fields were added over the years.
#pragma once

#include <cstddef>
#include <vector>

#include "core/byte_reader.h"
#include "session/items/item_info.h"

struct ItemFormat {
    bool isEquipment = false;  // Whether this is equipment instead of a stack.
    bool hasCards = false;
    bool hasTime = false;  // Whether the record contains the time when the item expires.
    // Whether the record contains the item's binding to the player (`ItemBinding`), and the appearance of a
    // worn item.
    bool hasBinding = false;

    constexpr std::size_t Size() const {
        return 10 + (isEquipment ? 2u : 0u) + (hasCards ? 8u : 0u) + (hasTime ? 4u : 0u) +
               (hasBinding ? 4u : 0u);
    }
};
inline constexpr ItemFormat kStackFormat{};
inline constexpr ItemFormat kStackFormatWithCards{.hasCards = true};
inline constexpr ItemFormat kStackFormatWithTime{.hasCards = true, .hasTime = true};
inline constexpr ItemFormat kEquipFormat{.isEquipment = true, .hasCards = true};
inline constexpr ItemFormat kEquipFormatWithTime{.isEquipment = true, .hasCards = true, .hasTime = true};
inline constexpr ItemFormat kFullEquipFormat{
    .isEquipment = true, .hasCards = true, .hasTime = true, .hasBinding = true};

// Reads all items up to the end of the packet. A truncated last item is ignored.
std::vector<ItemInfo> ReadItems(ByteReader& in, const ItemFormat& form);

void ReadCards(ByteReader& in, ItemInfo& item);
// Reads the state of a single item: identified, damaged, refined, cards.
void ReadCondition(ByteReader& in, ItemInfo& item);
