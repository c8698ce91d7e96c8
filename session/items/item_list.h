// A list of items: the inventory, the storage, the goods of a shop. Each change gives the list a new
// revision, so that windows notice that they have to be redrawn.
#pragma once

#include <cstdint>
#include <functional>
#include <list>
#include <string_view>

#include "session/items/item_info.h"

class ItemList {
public:
    // How `Add` finds the existing entry to which it adds the pieces: by the index from the server (`Index`)
    // or by the kind of item (`Name`). With `None`, each added item gets an entry of its own.
    enum class Key { Index, Name, None };
    ItemList() = default;
    explicit ItemList(Key key) : m_key(key) {}

    // In the order in which they were added.
    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }
    int Count() const { return static_cast<int>(m_items.size()); }
    bool IsEmpty() const { return m_items.empty(); }

    // These return null if there is no such item. The pointers are valid until the list changes.
    const ItemInfo* At(int n) const;
    const ItemInfo* Find(int index) const;
    // Returns null if the entry with this index contains a different item. Use this function if the index may
    // have been given to another item meanwhile, and for the goods of an NPC, which all have the same index.
    const ItemInfo* Find(int index, std::string_view itemName) const;
    const ItemInfo* FindByName(std::string_view itemName) const;
    const ItemInfo* FindByItemId(int itemId) const;
    int CountOf(int index) const;  // Returns the number of pieces, or 0 if there is no such item.
    // Returns whether the list has at least `item.count` pieces of this item.
    bool HasEnoughOf(const ItemInfo& item) const;
    std::int64_t GetTotalPrice() const;

    // Adds the pieces to the item's entry. If the item has no entry yet, creates one and returns true. If the
    // entry with this index belongs to a different item, replaces it.
    bool Add(const ItemInfo& item);
    void Set(const ItemInfo& item);  // Replaces the item's entry, or adds one.
    // Takes `item.count` pieces from the item's entry, and removes the entry if none are left. Also ends the
    // entry's pending request to move pieces, so that the player can drag the item again. Returns false if
    // there is no such entry.
    bool RemovePieces(const ItemInfo& item);
    bool RemovePieces(int index, int count);
    bool Remove(int index);
    void RemoveIf(const std::function<bool(const ItemInfo&)>& test);
    void Clear();
    void Assign(std::list<ItemInfo> items);
    // Returns false if there is no such item.
    bool Edit(int index, const std::function<void(ItemInfo&)>& change);
    void EditAll(const std::function<void(ItemInfo&)>& change);

    std::uint32_t Revision() const { return m_revision; }

private:
    std::list<ItemInfo>::iterator FindEntry(const ItemInfo& item);

    Key m_key = Key::Index;
    std::list<ItemInfo> m_items;
    std::uint32_t m_revision = 0;
};

// Changes a count without overflow: the result is clamped to the range of an int.
void AddSaturated(int& count, std::int64_t change);
