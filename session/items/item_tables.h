// What the data files contain about each item id: names, images, descriptions, slots, cards, books.
#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct ItemTexts {
    std::string name;
    std::string resName;  // The item's sprite and bitmaps are found under this name.
    std::vector<std::string> description;
};

struct ItemTableEntry {
    ItemTexts identified;
    ItemTexts unidentified;
    int location = 0;  // Bits that tell where the item can be worn.
    int slotCount = 0;
    std::vector<int> parameters;  // Attack and defence, or empty if the tables don't contain them.

    const ItemTexts& Texts(bool isIdentified) const { return isIdentified ? identified : unidentified; }
};

struct CardTableEntry {
    std::string illustName;
    std::string prefix;  // The words that the card adds before the name of an item that holds it.
    std::string suffix;
};

// The title, the icon, the image and the two texts that quest windows show.
using QuestDisplayEntry = std::array<std::string, 5>;

extern std::map<int, ItemTableEntry> g_itemTable;
extern std::map<int, CardTableEntry> g_cardTable;
extern std::map<int, std::vector<std::string>> g_bookItemTable;
extern std::map<int, std::vector<std::string>> g_metalProcessItemTable;
extern std::map<int, QuestDisplayEntry> g_questDisplayTable;

// Loads all tables again. References to their entries become invalid.
void LoadItemTables();

// Returns an entry with the name "Unknown Item" if the tables don't contain the id.
const ItemTableEntry& GetItemTableEntry(int id);
ItemTableEntry& GetOrAddItemTableEntry(int id);
const CardTableEntry& GetCardTableEntry(int id);
bool IsCardItem(int id);
bool IsBookItem(int id);
const std::vector<std::string>& GetMetalProcessList(int id);
const QuestDisplayEntry& GetQuestDisplayEntry(int id);

// Appends the ids of all items whose name equals the text. A card is also found by its prefix or suffix: the
// words that it adds before or behind the name of an item that holds it. With `cardsOnly`, only cards are
// found. With `substring`, it is enough that the name, prefix or suffix contains the text.
void SearchItemIdsByName(std::vector<int>& ids, std::string_view text, bool cardsOnly, bool substring);
