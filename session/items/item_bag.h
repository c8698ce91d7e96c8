// A list of items that knows itself: the inventory, the storage, what a shop offers. Each change gives it a
// new revision, by which windows notice that they show an old state.
#pragma once

#include <cstdint>
#include <functional>
#include <list>
#include <string_view>

#include "session/items/item_info.h"

class ItemBag {
public:
    // What makes two records the same entry: the index that the server gave it, or the kind of item. In a bag
    // without a key each that is added is an entry of its own.
    enum class Key { Index, Name, None };
    ItemBag() = default;
    explicit ItemBag(Key key) : m_key(key) {}

    // In the order in which they came.
    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }
    int Count() const { return static_cast<int>(m_items.size()); }
    bool IsEmpty() const { return m_items.empty(); }

    // Null when there is none. What they point to lasts until the bag changes.
    const ItemInfo* At(int n) const;
    const ItemInfo* Find(int index) const;
    // Null as well when another item has got the index by now. An NPC's goods share one.
    const ItemInfo* Find(int index, std::string_view itemName) const;
    const ItemInfo* FindName(std::string_view itemName) const;
    const ItemInfo* FindId(int itemId) const;
    int CountOf(int index) const;  // how many pieces; 0 when it isn't there
    // Whether as many of it are there still.
    bool HoldsAll(const ItemInfo& item) const;
    std::int64_t TotalPrice() const;

    // Adds the pieces to its entry, or makes one (true). Another item that has got the index by now takes the
    // entry's place.
    bool Add(const ItemInfo& item);
    void Set(const ItemInfo& item);  // in place of its entry, or as a new one
    // Takes pieces off an entry, which goes with the last one; what is left isn't on its way any more. False
    // when it isn't there.
    bool Take(const ItemInfo& item);
    bool Take(int index, int count);
    bool Remove(int index);
    void RemoveIf(const std::function<bool(const ItemInfo&)>& test);
    void Clear();
    void Assign(std::list<ItemInfo> items);
    // Changes the entry where it stands. False when it isn't there.
    bool Edit(int index, const std::function<void(ItemInfo&)>& change);
    void EditAll(const std::function<void(ItemInfo&)>& change);

    std::uint32_t Revision() const { return m_revision; }

private:
    std::list<ItemInfo>::iterator FindEntry(const ItemInfo& item);

    Key m_key = Key::Index;
    std::list<ItemInfo> m_items;
    std::uint32_t m_revision = 0;
};

// Raises a count, which stays in the range of an int.
void ChangeCount(int& count, std::int64_t change);
