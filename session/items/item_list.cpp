/*
 * Keeps items in a linked list and searches it from the front. Adding, setting and taking pieces
 * locate their entry by the list's key, while lookups, removal and editing by index ignore the
 * key. Changes take a new revision, and the pointers that lookups return lead straight into the
 * list.
 */
#include "session/items/item_list.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <utility>

#include "session/revision.h"

namespace {

// `field` is a projection, so it can be a data member or a method such as `GetItemId`. The first
// match counts.
template <typename Value, typename Field>
const ItemInfo* FindBy(const ItemList& bag, const Value& value, Field field) {
    const auto item = std::ranges::find(bag.begin(), bag.end(), value, field);
    return item == bag.end() ? nullptr : &*item;
}

}  // namespace

const ItemInfo* ItemList::At(int n) const {
    // The range is checked first because stepping past the end is undefined. Reaching entry n
    // takes n steps, so iterate instead of calling this in a loop.
    return n < 0 || n >= Count() ? nullptr : &*std::next(m_items.begin(), n);
}

const ItemInfo* ItemList::Find(int index) const { return FindBy(*this, index, &ItemInfo::itemIndex); }

const ItemInfo* ItemList::Find(int index, std::string_view itemName) const {
    // Both conditions are tested on each entry, so the search goes on past entries that share the
    // index but hold another item.
    const auto item = std::ranges::find_if(
        m_items, [&](const ItemInfo& i) { return i.itemIndex == index && i.itemName == itemName; });
    return item == m_items.end() ? nullptr : &*item;
}

const ItemInfo* ItemList::FindByName(std::string_view itemName) const {
    return FindBy(*this, itemName, &ItemInfo::itemName);
}

const ItemInfo* ItemList::FindByItemId(int itemId) const {
    return FindBy(*this, itemId, &ItemInfo::GetItemId);
}

int ItemList::CountOf(int index) const {
    const ItemInfo* item = Find(index);
    return item ? item->count : 0;
}

bool ItemList::HasEnoughOf(const ItemInfo& item) const {
    const ItemInfo* held = Find(item.itemIndex, item.itemName);
    // If the index now belongs to another item, that counts as having none.
    return held && held->count >= item.count;
}

std::int64_t ItemList::GetTotalPrice() const {
    std::int64_t total = 0;
    // The count is widened before multiplying: 30,000 pieces at 100,000 make 3,000,000,000, which
    // an int can't hold.
    for (const ItemInfo& item : m_items) total += std::int64_t{item.count} * item.price2;
    return total;
}

// With `Key::None` nothing matches, so `Add` and `Set` append, and taking pieces fails.
std::list<ItemInfo>::iterator ItemList::FindEntry(const ItemInfo& item) {
    return std::ranges::find_if(m_items, [&](const ItemInfo& entry) {
        switch (m_key) {
            case Key::Index: return entry.itemIndex == item.itemIndex;
            case Key::Name: return entry.itemName == item.itemName;
            default: return false;
        }
    });
}

// With 5 pieces of "501" at index 3, adding 2 more makes 7 and changes only the count; the other
// new fields are dropped. Adding "502" at index 3 overwrites the entry. Both return false.
bool ItemList::Add(const ItemInfo& item) {
    const auto entry = FindEntry(item);
    const bool isNew = entry == m_items.end();
    if (isNew)
        m_items.push_back(item);
    else if (entry->itemName == item.itemName)
        AddSaturated(entry->count, item.count);
    else
        *entry = item;
    m_revision = NextRevision();
    return isNew;
}

// Unlike `Add`, this makes the given count the new total.
void ItemList::Set(const ItemInfo& item) {
    const auto entry = FindEntry(item);
    if (entry == m_items.end())
        m_items.push_back(item);
    else
        *entry = item;
    m_revision = NextRevision();
}

bool ItemList::RemovePieces(const ItemInfo& item) {
    const auto entry = FindEntry(item);
    if (entry == m_items.end()) return false;
    // Widened before the sign changes, because the lowest int has no positive counterpart.
    AddSaturated(entry->count, -std::int64_t{item.count});
    entry->move.End();
    // Taking 5 of 3 pieces leaves -2, which also removes the entry. Erasing must come last, as it
    // invalidates `entry`.
    if (entry->count < 1) m_items.erase(entry);
    m_revision = NextRevision();
    return true;
}

bool ItemList::RemovePieces(int index, int count) {
    const ItemInfo* entry = Find(index);
    if (!entry) return false;
    // The copy gives `FindEntry` both index and name, so it works with either key. In a list with
    // `Key::None` the result is false even if the index exists.
    ItemInfo taken = *entry;
    taken.count = count;
    return RemovePieces(taken);
}

bool ItemList::Remove(int index) {
    if (!Find(index)) return false;
    // Removes all entries with this index, not just the first, which matters where goods share
    // one.
    RemoveIf([index](const ItemInfo& item) { return item.itemIndex == index; });
    return true;
}

void ItemList::RemoveIf(const std::function<bool(const ItemInfo&)>& test) {
    // If nothing matched, the revision stays, and windows have no reason to redraw.
    if (std::erase_if(m_items, test) != 0) m_revision = NextRevision();
}

void ItemList::Clear() { Assign({}); }

void ItemList::Assign(std::list<ItemInfo> items) {
    m_items = std::move(items);
    m_revision = NextRevision();
}

bool ItemList::Edit(int index, const std::function<void(ItemInfo&)>& change) {
    // Searches again instead of using `Find`, which returns only a const pointer. If several
    // entries share the index, the first is changed.
    const auto entry = std::ranges::find(m_items, index, &ItemInfo::itemIndex);
    if (entry == m_items.end()) return false;
    change(*entry);
    m_revision = NextRevision();
    return true;
}

void ItemList::EditAll(const std::function<void(ItemInfo&)>& change) {
    for (ItemInfo& item : m_items) change(item);
    m_revision = NextRevision();
}

void AddSaturated(int& count, std::int64_t change) {
    using Limits = std::numeric_limits<int>;
    // The sum is made in 64 bits and then limited: 2,147,483,600 plus 100 gives 2,147,483,647
    // instead of wrapping to a negative count.
    count = static_cast<int>(std::clamp<std::int64_t>(count + change, Limits::min(), Limits::max()));
}
