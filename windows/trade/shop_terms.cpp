#include "windows/trade/shop_terms.h"

#include <limits>

#include "render/msg_strings.h"

std::string FindFault(std::span<const WantedItem> items, std::int64_t limit, std::int64_t zeny) {
    std::int64_t total = 0;
    for (const WantedItem& item : items) {
        if (item.price < 0) return MsgStr(602);
        if (item.price == 0) return FormatMsg(1725, item.name);
        if (item.price > kHighestPrice) return FormatMsg(1726, item.name);
    }
    for (const WantedItem& item : items) {
        if (item.amount < 0) return MsgStr(602);
        if (item.amount == 0) return FormatMsg(1727, item.name);
        if (item.amount + item.held > kMostHeld) return FormatMsg(1728, item.name);
        total += item.price * item.amount;
    }
    if (limit < 0) return MsgStr(602);
    if (limit == 0) return MsgStr(1730);
    if (limit > zeny) return MsgStr(1731);
    return total > std::numeric_limits<int>::max() ? MsgStr(1870) : std::string();
}
