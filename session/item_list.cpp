/*
 * Searches and changes plain item lists by linear scans. The `FindItem` overloads return a pointer
 * into the list, and the functions that return copies or counts turn a null from them into an
 * empty record or 0. `AddToItems` and `RemoveFromItems` take a comparison function, so the caller
 * decides which entries count as the same.
 */
#include "session/item_list.h"

#include <algorithm>

namespace {

ItemInfo CopyOf(const ItemInfo* item) { return item ? *item : ItemInfo(); }

int CountOf(const ItemInfo* item) { return item ? item->m_count : 0; }

}  // namespace

const ItemInfo* FindItem(const ItemList& list, int index) {
    const auto item = std::ranges::find(list, index, &ItemInfo::m_itemIndex);
    return item == list.end() ? nullptr : &*item;
}

ItemInfo* FindItem(ItemList& list, int index) {
    // `std::as_const` selects the const overload; without it this function would call itself
    // forever. Casting the const away is allowed because the caller's list isn't const.
    return const_cast<ItemInfo*>(FindItem(std::as_const(list), index));
}

const ItemInfo* FindItem(const ItemList& list, std::string_view itemName) {
    const auto item = std::ranges::find(list, itemName, &ItemInfo::m_itemName);
    return item == list.end() ? nullptr : &*item;
}

ItemInfo ItemAt(const ItemList& list, int n) {
    // `std::next` doesn't check the end of the list, so the range must be tested before it.
    if (n < 0 || n >= static_cast<int>(list.size())) return {};
    return *std::next(list.begin(), n);
}

ItemInfo ItemByIndex(const ItemList& list, int index) { return CopyOf(FindItem(list, index)); }

ItemInfo ItemByName(const ItemList& list, std::string_view itemName) {
    return CopyOf(FindItem(list, itemName));
}

int ItemCountByIndex(const ItemList& list, int index) { return CountOf(FindItem(list, index)); }

int ItemCountByName(const ItemList& list, std::string_view itemName) {
    return CountOf(FindItem(list, itemName));
}

bool HoldsAll(const ItemList& list, const ItemInfo& item) {
    const ItemInfo* held = FindItem(list, item.m_itemIndex);
    return held && SameName(*held, item) && held->m_count >= item.m_count;
}

bool AddToItems(ItemList& list, const ItemInfo& item, ItemKey sameKey) {
    for (ItemInfo& entry : list) {
        if (!sameKey(entry, item)) continue;
        // Only the count of the first matching entry changes; its price and other fields stay.
        ChangeCount(entry.m_count, item.m_count);
        return false;
    }
    list.push_back(item);
    return true;
}

bool RemoveFromItems(ItemList& list, const ItemInfo& item, ItemKey sameKey) {
    const auto entry = std::ranges::find_if(list, [&](const ItemInfo& e) { return sameKey(e, item); });
    if (entry == list.end()) return false;
    ChangeCount(entry->m_count, -std::int64_t{item.m_count});
    // Taking 5 from an entry of 3 leaves -2, which erases it just as 0 does.
    if (entry->m_count < 1) list.erase(entry);
    return true;
}

// Erases all entries with this index, whatever their counts, while `RemoveFromItems` touches only
// the first match.
bool EraseItem(ItemList& list, int index) {
    return std::erase_if(list, [index](const ItemInfo& item) { return item.m_itemIndex == index; }) != 0;
}

void ReplaceItem(ItemList& list, const ItemInfo& item) {
    if (ItemInfo* entry = FindItem(list, item.m_itemIndex))
        *entry = item;
    else
        list.push_back(item);
}

std::int64_t TotalPrice(const ItemList& list) {
    std::int64_t total = 0;
    for (const ItemInfo& item : list) total += std::int64_t{item.m_count} * item.m_price2;
    return total;
}
