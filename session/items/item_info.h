// An item, as lists, windows, packet handlers and recordings store it.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "render/text_color.h"
#include "session/pending_request.h"

// The item that is being dragged.
struct DraggedItem {
    int index = 0;
    int price = 0;
    int price2 = 0;
    int type = 0;
    bool identified = false;
    std::string itemName;  // The item id as text.
    int count = 0;
    int refineLevel = 0;
    std::array<int, 4> cards{};
};

// A bound item can't be given away.
enum ItemBinding : std::int16_t { kUnbound = 0, kBindsWhenWorn = 1, kBoundItem = 2 };

// The colour of an item's name if the item holds one card more than it has slots.
inline constexpr TextColor kOneCardColor = Rgb(0xad, 0xff, 0x2f);

// Special values that are used instead of an item's index
inline constexpr int kZenyIndex = 0;  // The player's zeny, in mails and trades.
// Stands for all items in a window when they are returned to the inventory.
inline constexpr int kEveryItem = 0;

// An item. Its name, its image and its description are found in the item tables (session/items/item_tables.h)
// by its id.
struct ItemInfo {
    // Updates an item in the inventory with what the server has sent. Keeps the display text, the binding and
    // the expiration time, because such packets don't contain them.
    void UpdateFrom(ItemInfo update);

    int type = 0;
    int location = 0;   // Bits that tell where the item can be worn.
    int itemIndex = 0;  // The item's index in the server's list, or 0 in an empty record.
    int wearState = 0;  // Bits that tell where the item is worn now.
    int count = 0;
    int price = 0;
    // The price that the player really pays. At NPCs, it may differ from `price`. If a list contains only one
    // price, both fields have the same value.
    int price2 = 0;
    // The ids of the inserted cards. If the first one is 254 or 255, the item was crafted or named: then the
    // second one contains the element (low byte) and the strength (next byte), and the last two contain the
    // maker's character id.
    std::array<int, 4> cards{};
    std::string itemName;     // The item id as decimal text.
    std::string displayText;  // Item windows sort and search by this text.
    bool identified = false;
    bool damaged = false;  // For a pet egg, this means that its pet is out.
    int refineLevel = 0;
    ItemBinding binding = kUnbound;
    int expirationTime = 0;
    int extraWord = 0;
    // The pending request to move the item to another list. Until the response, the item can't be dragged.
    PendingRequest<Repeat::CostsPlayer> move;

    bool IsEmpty() const { return itemIndex == 0; }  // Returns whether the record contains no item.
    void SetItemId(int id);
    int GetItemId() const;
    bool SetDisplayText(const std::string& text);  // Returns whether the text isn't empty.
    bool CompareDisplayText(const ItemInfo& other) const { return displayText < other.displayText; }

    bool IsCraftedOrNamed() const { return cards[0] == 254 || cards[0] == 255; }
    bool IsEquipType() const;  // Returns whether items of this type can hold cards.
    bool IsPetItemId() const;
    bool IsPotion() const;
    bool IsSingleMaterial() const;
    bool IsExtraMaterial() const;

    // --- Data from the item tables
    const std::string& GetResName() const;
    const std::vector<std::string>& GetDescription() const;
    int GetSlotCount() const;

    // --- The parts of the item's name. A part that doesn't apply is empty.
    std::string GetRefineText() const;
    std::string GetBelovedText() const;
    std::string GetStarCrumbText() const;
    std::string GetElementText() const;
    std::string GetMakerNameText() const;  // Empty until the server has sent the name.
    std::string GetCardPrefixText() const;
    std::string GetCardSuffixText() const;
    std::string GetItemName() const;
    std::string GetUnidentifiedName() const;
    std::string GetSlotCountText() const;
    bool HasCardName() const;
    std::string GetItemFullName() const;
    // Returns a colour for the number of cards beyond the item's own slots, or `kNoColor` if there are none.
    TextColor GetNameColor() const;

    // Appends the item in the format of recordings (core/tagged_record.h), with the tags 281 to 298.
    void WriteTagged(std::vector<std::uint8_t>& list) const;
    // Reads the item at the beginning of the list. Returns the offset behind it, or -1 if there is no item.
    int ReadTagged(const std::vector<std::uint8_t>& list);
};
