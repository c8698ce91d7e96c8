// The record of one item, as the lists, the windows, the packet handlers and the replay keep it.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "render/text_color.h"
#include "session/awaited.h"

// What is known of the item that is dragged.
struct NetItem {
    int index = 0;
    int price = 0;
    int price2 = 0;
    int type = 0;
    bool identified = false;
    std::string itemName;  // the item id as text
    int count = 0;
    int refineLevel = 0;
    std::array<int, 4> cards{};
};

// A bound item can't be given away.
enum ItemBinding : std::int16_t { kUnbound = 0, kBindsWhenWorn = 1, kBoundItem = 2 };

inline constexpr TextColor kOneCardColor = Rgb(0xad, 0xff, 0x2f);  // of names

// These stand in place of an item's index.
inline constexpr int kZenyIndex = 0;  // the money, in mails and trades
inline constexpr int kEveryItem = 0;  // whatever has been put into a window, when it is given back

// Names, pictures and descriptions of an item come from the item tables (session/items/item_tables.h) through
// its id.
struct ItemInfo {
    // Takes what the server tells of an item that is already in the inventory: everything but the display
    // text, the binding and the expiration time, which its news don't hold.
    void UpdateFrom(ItemInfo news);

    int type = 0;
    int location = 0;   // bit mask: where it can be worn
    int itemIndex = 0;  // its place in the server's list; 0 in an empty record
    int wearState = 0;  // bit mask: where it is worn now
    int count = 0;
    int price = 0;
    int price2 = 0;  // NPC shops and purchases: the price to pay; lists with one price keep it in both
    // The ids of the inserted cards. When the first is 254 or 255, the item is a crafted or a named one: the
    // second holds its element (low byte) and strength (next byte), the last two its maker's character id.
    std::array<int, 4> cards{};
    std::string itemName;     // the item id as decimal text
    std::string displayText;  // what item windows sort and search by
    bool identified = false;
    bool damaged = false;  // on a pet egg: its pet is out
    int refineLevel = 0;
    ItemBinding binding = kUnbound;
    int expirationTime = 0;
    int extraWord = 0;
    Awaited<Repeat::Costs> move;  // to another bag: meanwhile it can't be dragged

    bool IsEmpty() const { return itemIndex == 0; }  // the record holds no item
    void SetItemId(int id);
    int GetItemId() const;
    bool SetDisplayText(const std::string& text);  // true when there is one
    bool CompareDisplayText(const ItemInfo& other) const { return displayText < other.displayText; }

    bool IsCraftedOrNamed() const { return cards[0] == 254 || cards[0] == 255; }
    bool IsEquipType() const;  // the types that can carry cards
    bool IsPetItemId() const;
    bool IsPotion() const;
    bool IsSingleMaterial() const;
    bool IsExtraMaterial() const;

    // What the item tables say of it.
    const std::string& GetResName() const;
    const std::vector<std::string>& GetDescription() const;
    int GetSlotCount() const;

    // The parts of its name; a part that doesn't apply is empty.
    std::string GetRefineText() const;
    std::string GetBelovedText() const;
    std::string GetStarCrumbText() const;
    std::string GetElementText() const;
    std::string GetMakerNameText() const;  // empty until the server has told the name
    std::string GetCardPrefixText() const;
    std::string GetCardSuffixText() const;
    std::string GetItemName() const;
    std::string GetUnidentifiedName() const;
    std::string GetSlotCountText() const;
    bool HasCardName() const;
    std::string GetItemFullName() const;
    // By the number of cards beyond the item's own slots; `kNoColor` without such cards.
    TextColor GetNameColor() const;

    // The replay's form of the record (core/tagged_record.h), tags 281 to 298.
    void WriteTagged(std::vector<std::uint8_t>& list) const;
    // Reads the item that the list begins with. Gives the offset behind it, or -1 when there is none.
    int ReadTagged(const std::vector<std::uint8_t>& list);
};
