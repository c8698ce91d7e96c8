// Tests the inventory and the equipment, and how windows notice changes.
#include "session/items/inventory.h"

#include <limits>

#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "tests/support/session_test.h"

namespace {

ItemInfo Item(int index, int count, int id = 501) {
    ItemInfo item;
    item.itemIndex = index;
    item.count = count;
    item.SetItemId(id);
    return item;
}

class Inventory : public SessionTest {
protected:
    // Refers to the session's own list, so changes by functions that take no list, such as
    // UpdateInventoryItem, show up here.
    ItemList& bag = g_session.m_inventory;
};

}  // namespace

TEST_F(Inventory, AddingAndRemovingChangesTheRevision) {
    std::uint32_t seen = bag.Revision();
    const auto hasChanged = [&] { return std::exchange(seen, bag.Revision()) != seen; };
    EXPECT_TRUE(bag.Add(Item(2, 5)));
    EXPECT_TRUE(hasChanged());
    // Add returns false because cell 2 is already taken; the pieces are joined, 5 + 3 = 8.
    EXPECT_FALSE(bag.Add(Item(2, 3)));
    EXPECT_TRUE(hasChanged());
    EXPECT_EQ(bag.CountOf(2), 8);
    EXPECT_FALSE(hasChanged()) << "reading doesn't change the revision";
    EXPECT_EQ(bag.Find(2, "502"), nullptr) << "the cell holds another item";
    EXPECT_TRUE(bag.RemovePieces(2, 3));
    EXPECT_TRUE(hasChanged());
    // Only 5 pieces are left. Asking for 6 empties the cell and still succeeds.
    EXPECT_TRUE(bag.RemovePieces(2, 6));
    EXPECT_TRUE(bag.IsEmpty());
    hasChanged();
    EXPECT_FALSE(bag.RemovePieces(2, 1));
    EXPECT_FALSE(hasChanged());

    constexpr int kMost = std::numeric_limits<int>::max();
    for (int i = 0; i < 2; ++i) bag.Add(Item(4, kMost));
    // Adding the greatest int twice stays at that value instead of overflowing.
    EXPECT_EQ(bag.CountOf(4), kMost);
}

TEST_F(Inventory, ServerSendsTotalCounts) {
    ItemInfo rented = Item(3, 4);
    rented.expirationTime = 86400;
    UpdateInventoryItem(rented);
    // The new count replaces the old one, giving 7 and not 11 as Add would. A count of 0, as
    // below, removes the item.
    UpdateInventoryItem(Item(3, 7));
    EXPECT_EQ(bag.CountOf(3), 7);
    EXPECT_EQ(bag.Find(3)->expirationTime, 86400)
        << "the expiration time stays, because later packets don't contain it";
    UpdateInventoryItem(Item(3, 0));
    EXPECT_TRUE(bag.IsEmpty());
}

TEST_F(Inventory, OnlyOneMoveIsPending) {
    bag.Add(Item(1, 5));
    g_session.m_storage.items.Add(Item(1, 5));
    MarkMovePending(bag, 1);
    MarkMovePending(g_session.m_storage.items, 1);
    // Both lists have an item with index 1, but marking the one in the storage withdraws the mark
    // in the bag.
    EXPECT_FALSE(bag.Find(1)->move.IsWaiting());
    EXPECT_TRUE(g_session.m_storage.items.Find(1)->move.IsWaiting());
    ClearPendingMoves();
    EXPECT_FALSE(g_session.m_storage.items.Find(1)->move.IsWaiting());

    MarkMovePending(bag, 1);
    bag.RemovePieces(1, 2);
    EXPECT_FALSE(bag.Find(1)->move.IsWaiting()) << "the move isn't pending any more";
}

TEST_F(Inventory, UsedUpAmmunitionIsUnloaded) {
    int& loaded = g_session.m_equipment.ammoIndex;
    bag.Add(Item(3, 2));
    loaded = 3;
    EXPECT_EQ(GetWornItem(kAmmoSlot).count, 2);
    RemoveFromInventory(3, 1);
    EXPECT_EQ(loaded, 3);
    RemoveFromInventory(3, 1);
    EXPECT_EQ(loaded, 0);
    bag.Add(Item(3, 2));
    // The new item has index 3 again but isn't loaded, since running out set the loaded index to
    // 0.
    EXPECT_EQ(GetWornItem(kAmmoSlot).count, 0);
}

TEST(ItemRules, EachItemTypeBelongsToOneTab) {
    // The three answers are added as 0 or 1, so a sum of 1 rules out both a gap and an overlap; -1
    // and 20 lie outside and must give 0.
    for (int type = -1; type <= 20; ++type)
        EXPECT_EQ(IsUsableItemType(type) + IsEquipItemType(type) + IsEtcItemType(type),
                  type >= 0 && type < 20)
            << type;
}

TEST(Equipment, LocationsCoverSlots) {
    // Slots come in rising order, at most three, with -1 for the rest. 0x300 has bits 8 and 9 and
    // gives slots 8 and 9; 0x3ff has ten bits and is cut to slots 0, 1 and 2.
    const struct {
        int mask;
        std::array<int, 3> slots;
    } kCases[] = {
        {0, {-1, -1, -1}},      {0x300, {8, 9, -1}},  {0x1c00, {0, 8, 9}},
        {0x8000, {15, -1, -1}}, {0x800, {9, -1, -1}}, {0x3ff, {0, 1, 2}},
    };
    for (const auto& test : kCases) EXPECT_EQ(GetEquipSlots(test.mask), test.slots) << test.mask;

    EquipmentSet set;
    ItemInfo crown = Item(4, 3);
    crown.wearState = 0x1c00;
    set.Wear(crown);
    // Each covered slot holds one piece, although the item was made with 3. The other slots, even
    // -1, answer with a count of 0.
    for (const int slot : {0, 8, 9}) EXPECT_EQ(set.At(slot).count, 1) << slot;
    for (const int slot : {-1, 1, 10, int{kAmmoSlot}}) EXPECT_EQ(set.At(slot).count, 0) << slot;
    EXPECT_TRUE(set.Contains(4));
    set.TakeOff(0x1c00);
    EXPECT_FALSE(set.Contains(4));
}
