// The terms of a shop or a buying store as the player types them, and what may be wrong with them.
#pragma once

#include <cstdint>
#include <span>
#include <string>

inline constexpr std::int64_t kHighestPrice = 99990000;
inline constexpr std::int64_t kMaxHeld = 9999;  // of one item, for whoever buys it in a buying store

struct WantedItem {
    std::string name;
    std::int64_t price, amount;
    int held;  // the player has already
};
// Of a buying store; empty: all is well.
std::string FindInputError(std::span<const WantedItem> items, std::int64_t limit, std::int64_t zeny);
