// What the data files tell about every item id: names, pictures, descriptions, slots, cards, books.
#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct ItemTexts {
    std::string name;
    std::string resName;  // of its sprite and its pictures
    std::vector<std::string> description;
};

struct ItemTableEntry {
    ItemTexts identified;
    ItemTexts unidentified;
    int location = 0;  // bit mask: where it can be worn
    int slotCount = 0;
    std::vector<int> parameters;  // two of them are attack and defence

    const ItemTexts& Texts(bool isIdentified) const { return isIdentified ? identified : unidentified; }
};

struct CardTableEntry {
    std::string illustName;
    std::string prefix;  // stands before the name of an item that holds the card
    std::string suffix;
};

// Title, icon, picture and the two texts of the quest windows.
using QuestDisplayEntry = std::array<std::string, 5>;

extern std::map<int, ItemTableEntry> g_itemTable;
extern std::map<int, CardTableEntry> g_cardTable;
extern std::map<int, std::vector<std::string>> g_bookItemTable;
extern std::map<int, std::vector<std::string>> g_metalProcessItemTable;
extern std::map<int, QuestDisplayEntry> g_questDisplayTable;

// Builds all of them anew. Keep no reference to an entry over it.
void LoadItemTables();

// An id that no table knows reads as "Unknown Item".
const ItemTableEntry& GetItemTableEntry(int id);
ItemTableEntry& GetOrAddItemTableEntry(int id);
const CardTableEntry& GetCardTableEntry(int id);
bool IsCardItem(int id);
bool IsBookItem(int id);
const std::vector<std::string>& GetMetalProcessList(int id);
const QuestDisplayEntry& GetQuestDisplayEntry(int id);

// Appends the ids of the items whose identified name, card prefix or card suffix equals the text, or contains
// it.
void SearchItemIdsByName(std::vector<int>& ids, std::string_view text, bool cardsOnly, bool substring);
