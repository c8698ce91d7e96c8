// Checks what the player has typed for a buying store. Also contains the limits for prices and numbers of
// pieces.
#pragma once

#include <cstdint>
#include <span>
#include <string>

inline constexpr std::int64_t kHighestPrice = 99990000;
// The maximum number of pieces that a player may have of an item after a buying store has bought it.
inline constexpr std::int64_t kMaxHeld = 9999;

struct WantedItem {
    std::string name;
    std::int64_t price, amount;
    int held;  // The number of pieces that the player already has.
};
// Returns a text that tells the player what is wrong, or an empty one if the buying store can be opened.
// `limit` is how much the store may spend, and `zeny` how much the player has.
std::string FindInputError(std::span<const WantedItem> items, std::int64_t limit, std::int64_t zeny);
