/*
 * Keeps items in a linked list and takes a new revision when the content changes, so a reader can
 * notice a change by comparing revisions. `FindEntry` decides by the bag's key which entry an
 * incoming item meets, and `Add`, `Set` and `Take` rely on it. The lookups return pointers into
 * the list, which hold until that entry is erased or the list is replaced.
 */
#include "session/item_bag.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <utility>

#include "session/revision.h"

namespace {

template <typename Value, typename Field>
const ItemInfo* FindBy(const ItemBag& bag, const Value& value, Field field) {
    const auto item = std::ranges::find(bag.begin(), bag.end(), value, field);
    return item == bag.end() ? nullptr : &*item;
}

}  // namespace

const ItemInfo* ItemBag::At(int n) const {
    return n < 0 || n >= Count() ? nullptr : &*std::next(m_items.begin(), n);
}

const ItemInfo* ItemBag::Find(int index) const { return FindBy(*this, index, &ItemInfo::m_itemIndex); }

const ItemInfo* ItemBag::Find(int index, std::string_view itemName) const {
    const auto item = std::ranges::find_if(
        m_items, [&](const ItemInfo& i) { return i.m_itemIndex == index && i.m_itemName == itemName; });
    return item == m_items.end() ? nullptr : &*item;
}

const ItemInfo* ItemBag::FindName(std::string_view itemName) const {
    return FindBy(*this, itemName, &ItemInfo::m_itemName);
}

// The id is computed from the name of each entry during the search, because items store it only as
// text.
const ItemInfo* ItemBag::FindId(int itemId) const { return FindBy(*this, itemId, &ItemInfo::GetItemId); }

int ItemBag::CountOf(int index) const {
    const ItemInfo* item = Find(index);
    return item ? item->m_count : 0;
}

bool ItemBag::HoldsAll(const ItemInfo& item) const {
    const ItemInfo* held = Find(item.m_itemIndex, item.m_itemName);
    return held && held->m_count >= item.m_count;
}

std::int64_t ItemBag::TotalPrice() const {
    std::int64_t total = 0;
    // One factor is widened first, so the product is formed in 64 bits and can't overflow an int.
    for (const ItemInfo& item : m_items) total += std::int64_t{item.m_count} * item.m_price2;
    return total;
}

std::list<ItemInfo>::iterator ItemBag::FindEntry(const ItemInfo& item) {
    return std::ranges::find_if(m_items, [&](const ItemInfo& entry) {
        switch (m_key) {
            case Key::Index: return entry.m_itemIndex == item.m_itemIndex;
            case Key::Name: return entry.m_itemName == item.m_itemName;
            // With any other key nothing matches, so `Add` and `Set` append each time and `Take`
            // returns false.
            default: return false;
        }
    });
}

// When an entry matches, only its count grows and its other fields stay. `Set` overwrites the
// whole entry instead.
bool ItemBag::Add(const ItemInfo& item) {
    const auto entry = FindEntry(item);
    const bool isNew = entry == m_items.end();
    if (isNew)
        m_items.push_back(item);
    else
        ChangeCount(entry->m_count, item.m_count);
    m_revision = NextRevision();
    return isNew;
}

void ItemBag::Set(const ItemInfo& item) {
    const auto entry = FindEntry(item);
    if (entry == m_items.end())
        m_items.push_back(item);
    else
        *entry = item;
    m_revision = NextRevision();
}

bool ItemBag::Take(const ItemInfo& item) {
    const auto entry = FindEntry(item);
    if (entry == m_items.end()) return false;
    // The count is widened before the minus sign, since the smallest int has no positive
    // counterpart.
    ChangeCount(entry->m_count, -std::int64_t{item.m_count});
    entry->m_isPending = false;
    if (entry->m_count < 1) m_items.erase(entry);
    m_revision = NextRevision();
    return true;
}

bool ItemBag::Take(int index, int count) {
    const ItemInfo* entry = Find(index);
    if (!entry) return false;
    // The copy carries both index and name, so the other `Take` can match it by whichever key the
    // bag uses.
    ItemInfo taken = *entry;
    taken.m_count = count;
    return Take(taken);
}

bool ItemBag::Remove(int index) {
    // `RemoveIf` doesn't report whether it erased something, so the result is settled beforehand.
    if (!Find(index)) return false;
    RemoveIf([index](const ItemInfo& item) { return item.m_itemIndex == index; });
    return true;
}

void ItemBag::RemoveIf(const std::function<bool(const ItemInfo&)>& test) {
    // The revision stays the same when nothing was erased.
    if (std::erase_if(m_items, test) != 0) m_revision = NextRevision();
}

void ItemBag::Clear() { Assign({}); }

void ItemBag::Assign(std::list<ItemInfo> items) {
    m_items = std::move(items);
    m_revision = NextRevision();
}

bool ItemBag::Edit(int index, const std::function<void(ItemInfo&)>& change) {
    const auto entry = std::ranges::find(m_items, index, &ItemInfo::m_itemIndex);
    if (entry == m_items.end()) return false;
    change(*entry);
    m_revision = NextRevision();
    return true;
}

// Takes a new revision even if `change` leaves the items as they were.
void ItemBag::EditAll(const std::function<void(ItemInfo&)>& change) {
    for (ItemInfo& item : m_items) change(item);
    m_revision = NextRevision();
}

void ChangeCount(int& count, std::int64_t change) {
    using Limits = std::numeric_limits<int>;
    // The sum is formed in 64 bits and then limited to the range of int: 2147483647 plus 1 stays
    // 2147483647 and doesn't turn negative.
    count = static_cast<int>(std::clamp<std::int64_t>(count + change, Limits::min(), Limits::max()));
}
