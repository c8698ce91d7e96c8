// Servers of different ages have different packets for items. The same events must lead to the same inventory
// with each version.
#include "gamemode/items/item_records.h"
#include "session/companions/companions.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "session/trade/exchange.h"
#include "tests/support/game_screen.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"

namespace {

// Each row pairs the two record formats with the packet ids that are sent along with them. Rows
// may share ids: the second row has newer lists and a newer gain packet, but the same removed,
// worn and taken off packets as the first. A new version needs a row here and, if its layout
// differs, a branch in the lambdas of the test.
constexpr struct PacketVersions {
    ItemFormat stack, gear;
    PacketId stacks, equipment, storedStacks, storedEquipment, cartStacks, cartEquipment, gained, removed,
        worn, takenOff;
    // Only the third row sets this. It turns the result byte of the worn and taken off packets
    // from 1 to 0 and adds a word to the removal packet.
    bool isNewest;
} kVersions[] = {
    {kStackFormat, kEquipFormat, kTellStacksV1, kTellEquipmentV1, kTellStorageStacksV1,
     kTellStorageEquipmentV1, kTellCartStacksV1, kTellCartEquipmentV1, kTellItemGainedV1, kTellItemRemovedV1,
     kTellWornV1, kTellTakenOffV1, false},
    {kStackFormatWithCards, kEquipFormatWithTime, kTellStacksV2, kTellEquipmentV2, kTellStorageStacksV2,
     kTellStorageEquipmentV2, kTellCartStacksV2, kTellCartEquipmentV2, kTellItemGainedV2, kTellItemRemovedV1,
     kTellWornV1, kTellTakenOffV1, false},
    {kStackFormatWithTime, kFullEquipFormat, kTellStacksV3, kTellEquipmentV3, kTellStorageStacksV3,
     kTellStorageEquipmentV3, kTellCartStacksV3, kTellCartEquipmentV3, kTellItemGainedV3, kTellItemRemovedV2,
     kTellWornV2, kTellTakenOffV2, true},
};

// `place` is where the item can be worn and `worn` is where it is worn now, so 0 in `worn` keeps
// the item in the inventory.
struct TestItem {
    int index, id, type, count, place = 0, worn = 0;
};
// `kNothing` has a count of 0. Index 9 is in none of the expected texts, so a record without
// pieces must not become an item.
constexpr TestItem kApples{2, 512, kHealingItem, 5}, kArrows{4, 1750, kAmmunitionItem, 30},
    kNothing{9, 513, kHealingItem, 0};
// Both are already worn when the list arrives. The hat must go to the worn equipment and the mask
// to the costumes, and neither may appear in the inventory.
constexpr TestItem kHat{5, 2220, kArmourItem, 1, kUpperHeadLocation, kUpperHeadLocation},
    kMask{6, 2221, kArmourItem, 1, kUpperCostumeLocation, kUpperCostumeLocation};
// The shirt can be worn but isn't, and the egg has no place at all. Both come in the equipment
// list and must stay in the inventory.
constexpr TestItem kShirt{3, 2301, kArmourItem, 1, kBodyLocation}, kHareInEgg{7, 9001, kPetEggItem, 1};
// The server gives the sword the index that the apples had.
constexpr TestItem kSword{2, 1101, kWeaponItem, 1};

// Builds a list for both kinds of format. The fields written here take 2+2+1+1+2+2 = 10 bytes, and
// the rest of the record is skipped, so `form.Size()` must be at least 10.
PacketWriter MakeItemList(PacketId id, const ItemFormat& form, std::initializer_list<TestItem> things) {
    constexpr std::size_t kCommon = 10;
    PacketWriter list(id);
    for (const TestItem& thing : things) {
        list.U16(thing.index).U16(thing.id).U8(thing.type).U8(1);
        // The same two bytes hold the place in an equipment record and the amount in a stack
        // record.
        list.U16(form.isEquipment ? thing.place : thing.count).U16(thing.worn).Skip(form.Size() - kCommon);
    }
    return list;
}

// Returns "2:512x5 " for each item: its index, its id and the amount. `DescribeItems` adds the worn
// equipment, the costumes and the loaded ammunition.
std::string Describe(const ItemList& bag) {
    std::string text;
    for (const ItemInfo& item : bag)
        text += std::to_string(item.itemIndex) + ":" + item.itemName + "x" + std::to_string(item.count) + " ";
    return text;
}
std::string Describe(const EquipmentSet& set) {
    std::string text;
    // A set has a fixed place for each slot, and a count of 0 marks an empty one.
    for (const ItemInfo& item : set)
        if (item.count != 0) text += std::to_string(item.itemIndex) + " ";
    return text;
}
std::string DescribeItems() {
    const Equipment& equipment = g_session.m_equipment;
    return Describe(g_session.m_inventory) + "| " + Describe(equipment.worn) + "| " +
           Describe(equipment.costume) + "| " + std::to_string(equipment.ammoIndex);
}

}  // namespace

TEST(ItemPacketVersions, LeadToTheSameInventory) {
    static constexpr UIWindowRow kTrade[] = {{kExchangeWnd, MakeUI<UIFrameWnd>, 10, 10, {}, {}},
                                             {kItemStoreWnd, MakeUI<UIFrameWnd>, 10, 10, {}, {}}};
    for (const PacketVersions& version : kVersions) {
        // The order of the two lists decides the order of the items in the inventory, so both
        // orders run with each version.
        for (const bool isGearFirst : {true, false}) {
            SCOPED_TRACE(testing::Message()
                         << "packet " << version.stacks << (isGearFirst ? ", gear first" : ""));
            GameScreen game;
            g_windowMgr.RegisterWindows(kTrade);
            const auto receive = [&](PacketWriter packet) { game.Receive(packet); };
            const auto answer = [&](PacketId id, int index, int place) {
                // The byte for success is 1 in the older packets and 0 in the newest one. With the
                // wrong value the client would take the answer for a refusal.
                receive(PacketWriter(id).U16(index).U16(place).U16(0).U8(!version.isNewest));
            };
            const auto takeOff = [&](int index, int place) {
                receive(PacketWriter(version.takenOff).U16(index).U16(place).U8(!version.isNewest));
            };
            const auto gain = [&](const TestItem& thing) {
                // Here the count comes before the id, while a list record has the id right after
                // the index. The last byte is the result, and 0 means that the item was received.
                receive(PacketWriter(version.gained)
                            .U16(thing.index)
                            .U16(thing.count)
                            .U16(thing.id)
                            .U8(1)
                            .Skip(10)
                            .U16(thing.place)
                            .U8(thing.type)
                            .U8(0));
            };
            const auto remove = [&](int index, int count) {
                PacketWriter packet(version.removed);
                // The newest packet has one more word in front. Without it, the index and the
                // count would be read two bytes too early.
                if (version.isNewest) packet.U16(0);
                receive(packet.U16(index).U16(count));
            };
            const auto list = [&] {
                const auto gear =
                    MakeItemList(version.equipment, version.gear, {kShirt, kHat, kMask, kHareInEgg});
                if (isGearFirst) receive(gear);
                receive(MakeItemList(version.stacks, version.stack, {kApples, kArrows, kNothing}));
                if (!isGearFirst) receive(gear);
            };
            const std::string apples = "2:512x5 ", arrows = "4:1750x30 ", gear = "3:2301x1 7:9001x1 ";
            // Gives the expected inventory for the current order. With gear first, the first check
            // expects "3:2301x1 7:9001x1 2:512x5 4:1750x30 ".
            const auto bag = [&](const std::string& stacks) {
                return isGearFirst ? gear + stacks : stacks + gear;
            };

            list();
            EXPECT_EQ(DescribeItems(), bag(apples + arrows) + "| 5 | 6 | 0");
            // The arrows stay in the inventory and only `ammoIndex` changes, from 0 to 4. The list
            // that follows has 0 as the arrows' worn place, so the client must not take the loaded
            // ammunition from there.
            answer(version.worn, kArrows.index, kAmmoLocation);
            list();
            EXPECT_EQ(DescribeItems(), bag(apples + arrows) + "| 5 | 6 | 4")
                << "worn ammunition stays worn when the list is sent again";

            // Items that the player offers in a trade aren't in the inventory until the trade is cancelled. A
            // new item list from the server doesn't bring them back.
            receive(PacketWriter(kTellExchangeAnswerV1).U8(3));
            // All 30 arrows are offered, but only two of the five apples. The request must come
            // before the packet, because the packet names only the index and the client has to
            // remember the amount.
            for (const TestItem& offer : {kArrows, TestItem{kApples.index, kApples.id, kHealingItem, 2}}) {
                Ask(kModeAddToExchange, offer.index, offer.count);
                receive(PacketWriter(kTellExchangeAdded).U16(offer.index).U8(0));
            }
            // The list still says 5 apples and 30 arrows. The client has to subtract the offer: 5
            // - 2 = 3 apples stay, and 30 - 30 = 0 arrows leave no entry.
            list();
            EXPECT_EQ(DescribeItems(), bag("2:512x3 ") + "| 5 | 6 | 4")
                << "offered items don't return when the list is sent again";
            receive(PacketWriter(kTellExchangeCancelled));
            EXPECT_EQ(g_session.m_inventory.CountOf(kApples.index), 5);
            EXPECT_EQ(g_session.m_inventory.CountOf(kArrows.index), 30);

            // A new item gets the index of an old one before the client knows that the old one is gone.
            list();
            // The apples still have index 2 here. The sword must replace them: adding its one
            // piece to the old stack would give 6 pieces of the wrong item.
            gain(kSword);
            EXPECT_EQ(g_session.m_inventory.Find(2)->itemName, "1101");
            EXPECT_EQ(g_session.m_inventory.CountOf(2), 1);
            // The hat is removed while it is worn, so the removal must also look through the worn
            // equipment. The mask takes the other way: it returns to the inventory first and is
            // removed from there.
            remove(kHat.index, 1);
            takeOff(kMask.index, kUpperCostumeLocation);
            remove(kMask.index, 1);
            // When the last arrow is gone, `ammoIndex` must return to 0, or it would point to an
            // item that doesn't exist.
            remove(kArrows.index, 30);
            EXPECT_EQ(DescribeItems(), bag("2:1101x1 ") + "| | | 0")
                << "all items except the knife are removed";

            // The second round must replace the first, so the apples stay at 5 and don't become
            // 10. The list of equipment must also leave the stacks alone, although both go to the
            // same storage or cart.
            for (int times = 0; times < 2; ++times) {
                receive(MakeItemList(version.storedStacks, version.stack, {kApples, kNothing}));
                receive(MakeItemList(version.storedEquipment, version.gear, {kShirt}));
                receive(MakeItemList(version.cartStacks, version.stack, {kApples, kNothing}));
                receive(MakeItemList(version.cartEquipment, version.gear, {kShirt}));
            }
            EXPECT_EQ(Describe(g_session.m_storage.items), "2:512x5 3:2301x1 ");
            EXPECT_EQ(Describe(g_session.m_cart.items), "2:512x5 3:2301x1 ");
        }
    }
}
