/*
 * Checks how an item's full name and name colour are put together from its cards, refine level and
 * maker, and how item data is copied and recorded. The name tests fill the global item and card
 * tables and register a fake game that knows one maker. Crafted items reuse the four card values
 * for other data, so the same field is read in two ways. The recording test writes an item as
 * bytes and reads it back, also from truncated data.
 */
#include "session/items/item_info.h"

#include <gtest/gtest.h>

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/higher_layers.h"
#include "session/items/item_rules.h"
#include "session/items/item_tables.h"

namespace {

constexpr int kSword = 1101;
constexpr int kLucky = 4001;
constexpr int kOfFire = 4002;

class FakeSessionGame : public SessionGame {
public:
    std::string GetNameOrRequest(int charId) override { return charId == 150000 ? "Mira's " : ""; }
};

class ItemNames : public testing::Test {
protected:
    ItemNames() {
        LoadMsgStringTable();
        SetSessionGame(&m_names);
        g_itemTable[kSword] = {.identified = {.name = "Sword", .resName = {}, .description = {}},
                               .unidentified = {.name = "Blade", .resName = {}, .description = {}},
                               .slotCount = 2,
                               .parameters = {}};
        g_cardTable[kLucky].prefix = "Lucky";
        g_cardTable[kOfFire].suffix = "of Fire";
    }
    ~ItemNames() override {
        // m_names is about to be destroyed, so the registered pointer goes first. The tables and
        // the service type are global and could otherwise affect later tests.
        SetSessionGame(nullptr);
        g_itemTable.clear();
        g_cardTable.clear();
        g_serviceType = kKoreanService;
    }

    static ItemInfo Sword(std::array<int, 4> cards, int refineLevel = 0) {
        ItemInfo item;
        item.type = kArmourItem;
        item.identified = true;
        item.cards = cards;
        item.refineLevel = refineLevel;
        item.SetItemId(kSword);
        return item;
    }

    FakeSessionGame m_names;
};

constexpr int kMaker = 150000;
// The first value marks the kind, the second packs strength and element, and the last two hold the
// low and high halves of the maker's id: 150000 is 2 * 65536 + 18928. So (255, 10, 3) gives {255,
// 2563, 18928, 2}.
constexpr std::array<int, 4> MakeCraftedCards(int first, int strength, int element) {
    return {first, strength << 8 | element, kMaker & 0xffff, kMaker >> 16};
}

}  // namespace

TEST_F(ItemNames, ContainRefiningCardsAndMaker) {
    // Repeated cards are counted in the name: two Lucky give one prefix with 더블 before it, four
    // "of Fire" one suffix with 쿼드로플 after it. The slots appear as [2] beside ordinary cards, but
    // not for crafted swords or for a lone last value of 1.
    const struct {
        ItemInfo item;
        const char* name;
    } kCases[] = {
        {Sword({}), "Sword [2]"},
        {Sword({kLucky, kOfFire, kLucky, 0}, 7), "+7 더블 Lucky Sword of Fire [2]"},
        {Sword({kOfFire, kOfFire, kOfFire, kOfFire}), "Sword of Fire 쿼드로플 [2]"},
        {Sword({0, 0, 0, 1}, 5), "사랑받고있는 Sword"},
        {Sword(MakeCraftedCards(255, 10, 3), 4), "+4 무지무지쎈 Mira's 의 파이어 Sword"},
        {Sword(MakeCraftedCards(254, 0, 0)), "Mira's 의 Sword"},
    };
    for (const auto& test : kCases) EXPECT_EQ(test.item.GetItemFullName(), test.name);

    ItemInfo unknown = Sword({kLucky, 0, 0, 0}, 7);
    unknown.identified = false;
    EXPECT_EQ(unknown.GetItemFullName(), "Blade");
    ItemInfo arrow = Sword({}, 7);
    arrow.type = kAmmunitionItem;
    EXPECT_EQ(arrow.GetItemFullName(), "Sword");
}

TEST_F(ItemNames, FollowTheWordOrderOfTheService) {
    // The expected names are built from the item's own texts, so only their order is tested, not
    // the wording of a service.
    const ItemInfo item = Sword(MakeCraftedCards(255, 5, 1), 1);
    g_serviceType = kPortugueseService;
    EXPECT_EQ(item.GetItemFullName(),
              "+1 Sword" + item.GetElementText() + item.GetStarCrumbText() + "Mira's ");
    g_serviceType = kRussianService;
    EXPECT_EQ(item.GetItemFullName(),
              "+1 " + item.GetStarCrumbText() + "Sword" + item.GetElementText() + "Mira's ");
}

TEST_F(ItemNames, ColourShowsCardsBeyondTheSlots) {
    EXPECT_EQ(Sword({kLucky, kLucky, 0, 0}).GetNameColor(), kBlack);
    // The sword has two slots, so the third and fourth cards lie beyond them. In a crafted sword
    // these two values are the maker's id and don't change the colour.
    EXPECT_EQ(Sword({0, 0, kLucky, kOfFire}).GetNameColor(), Rgb(0, 0xbf, 255));
    EXPECT_EQ(Sword(MakeCraftedCards(255, 5, 1)).GetNameColor(), kBlack);
}

TEST(ItemInfo, UpdateKeepsThreeFields) {
    ItemInfo from;
    from.count = 3;
    from.binding = kBoundItem;
    from.expirationTime = 99;
    from.SetDisplayText("from");
    ItemInfo to;
    to.SetDisplayText("to");
    to.UpdateFrom(from);
    EXPECT_EQ(to.count, 3);
    EXPECT_EQ(to.displayText, "to");
    EXPECT_EQ(to.binding, kUnbound);
    EXPECT_EQ(to.expirationTime, 0);
}

TEST(ItemInfo, IsRestoredFromARecording) {
    ItemInfo item;
    item.type = kArmourItem;
    item.itemIndex = 12;
    item.cards = {1, 2, 3, 4};
    item.SetItemId(501);
    item.SetDisplayText("red");
    item.damaged = true;
    item.binding = kBoundItem;
    item.extraWord = 77;
    std::vector<std::uint8_t> list;
    item.WriteTagged(list);
    const int size = static_cast<int>(list.size());
    // Bytes after the record must be left alone: reading returns the record's own size.
    list.insert(list.end(), 20, 0xff);

    ItemInfo read;
    EXPECT_EQ(read.ReadTagged(list), size);
    EXPECT_EQ(read.itemIndex, 12);
    EXPECT_EQ(read.cards, item.cards);
    EXPECT_EQ(read.itemName, "501");
    EXPECT_EQ(read.displayText, "red");
    EXPECT_TRUE(read.damaged);
    EXPECT_EQ(read.binding, kBoundItem);
    EXPECT_EQ(read.extraWord, 77);

    // If the record is truncated, reading must stop at its end.
    for (int length = 6; length < size; ++length) {
        const std::vector<std::uint8_t> part(list.begin(), list.begin() + length);
        EXPECT_EQ(ItemInfo().ReadTagged(part), length);
    }
    EXPECT_EQ(ItemInfo().ReadTagged({}), -1);
    list.erase(list.begin(), list.begin() + 6);
    EXPECT_EQ(ItemInfo().ReadTagged(list), -1);
}
