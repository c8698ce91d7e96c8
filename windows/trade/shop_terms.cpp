/*
 * Checks a buying store's input in a fixed order, prices first, then amounts, the spending limit
 * and the total, and returns the text for the first error it meets.
 */
#include "windows/trade/shop_terms.h"

#include <limits>

#include "render/texts/msg_strings.h"

std::string FindInputError(std::span<const WantedItem> items, std::int64_t limit, std::int64_t zeny) {
    std::int64_t total = 0;
    for (const WantedItem& item : items) {
        if (item.price < 0) return MsgStr(kTextNumbersOnly);
        if (item.price == 0) return FormatMsg(kTextAskPriceFor, item.name);
        if (item.price > kHighestPrice) return FormatMsg(kTextPriceTooHighFor, item.name);
    }
    for (const WantedItem& item : items) {
        if (item.amount < 0) return MsgStr(kTextNumbersOnly);
        if (item.amount == 0) return FormatMsg(kTextAskAmountFor, item.name);
        if (item.amount + item.held > kMaxHeld) return FormatMsg(kTextCannotHoldThatMany, item.name);
        // Can't overflow in practice, because price and amount were checked before. 22 pieces at
        // 99990000 make 2199780000, which exceeds the `int` maximum tested at the end.
        total += item.price * item.amount;
    }
    if (limit < 0) return MsgStr(kTextNumbersOnly);
    if (limit == 0) return MsgStr(kTextAskZenyLimit);
    if (limit > zeny) return MsgStr(kTextLimitAboveZeny);
    return total > std::numeric_limits<int>::max() ? MsgStr(kTextTotalTooHigh) : std::string();
}
