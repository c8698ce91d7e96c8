/*
 * Fills the global tables of items, cards, books, metal processing and quests from text files, and
 * answers lookups by id. LoadItemTables empties the tables and runs the loaders in a fixed order,
 * ending with the texts for unknown ids. Several files contribute to the same entry: single values
 * are overwritten by later rows, while description lines and parameters can accumulate. Lookups
 * return references to entries in the maps or to shared fallbacks, so a missing id needs no
 * special handling by the caller.
 */
#include "session/items/item_tables.h"

#include <algorithm>

#include "core/error_msg.h"
#include "core/file.h"
#include "core/mbcs.h"
#include "core/text_table.h"
#include "render/texts/korean_service.h"
#include "render/texts/text_encoding.h"
#include "session/chat/typed_texts.h"

std::map<int, ItemTableEntry> g_itemTable;
std::map<int, CardTableEntry> g_cardTable;
std::map<int, std::vector<std::string>> g_bookItemTable;
std::map<int, std::vector<std::string>> g_metalProcessItemTable;
std::map<int, QuestDisplayEntry> g_questDisplayTable;

namespace {

// The fallbacks are kept outside the maps, so that looking up an unknown id adds nothing and
// IsCardItem stays false for it.
ItemTableEntry g_unknownItem;
CardTableEntry g_unknownCard;

using Token = std::string_view;
using Texts = ItemTexts ItemTableEntry::*;
// These select the half of an entry that a loader writes, so that one loader serves the files for
// both identified and unidentified items.
constexpr Texts kIdentifiedTexts = &ItemTableEntry::identified;
constexpr Texts kUnidentifiedTexts = &ItemTableEntry::unidentified;

// The tokens are views, so the caller supplies the reader and keeps it while it uses them.
TextTable::Tokens LoadTokens(TextTable& reader, const char* fileName, TextTable::Mode mode) {
    TextTable::Tokens tokens;
    reader.Clear();
    reader.Load(tokens, fileName, mode);
    return tokens;
}

// Calls `line` for each line of text, with the id that stands above it.
template <typename Line>
void ForEachLine(const char* fileName, Line line) {
    TextTable reader;
    int id = 0;
    for (const Token token : LoadTokens(reader, fileName, TextTable::kFieldsAndLines)) {
        // An empty token would pass the digit test below and be mistaken for an id.
        if (token.empty()) continue;
        // A token made only of digits starts a new id. Text lines therefore need at least one
        // other character; "100" alone would redirect the following lines to item 100.
        if (token.find_first_not_of("0123456789") == token.npos)
            id = TokenToInt(token);
        else
            line(id, token);
    }
}

// Reads item.txt. For each item, the file contains its id, its name and its description. Then follow the name
// and the description of the unidentified item, or a note that they are the same.
class ItemTextFile {
public:
    explicit ItemTextFile(const char* fileName)
        : m_tokens(LoadTokens(m_reader, fileName, TextTable::kMarkedFields)) {}

    void ReadAll() {
        while (m_next < m_tokens.size()) ReadItem();
    }

private:
    // Returns the lines up to the end of the field. Tells the player if there is no field left.
    std::vector<Token> TakeField() {
        // A view with null data ends the field; it is consumed but not returned. An empty view
        // with other data still counts as a line. While tokens are left, each call consumes at
        // least one, so ReadAll makes progress.
        std::vector<Token> lines;
        if (m_next >= m_tokens.size()) ErrorMsg("item.txt 스크립트를 확인해주세요.");
        while (m_next < m_tokens.size()) {
            const Token token = m_tokens[m_next++];
            if (token.data() == nullptr) break;
            lines.push_back(token);
        }
        return lines;
    }
    // Consumes the whole field, even if it has several lines, and returns the first of them.
    Token TakeWord() {
        const auto lines = TakeField();
        return lines.empty() ? Token() : lines.front();
    }

    void ReadItem() {
        ItemTableEntry& entry = GetOrAddItemTableEntry(TokenToInt(TakeWord()));
        ItemTexts& identified = entry.identified;
        identified.name = UnderscoreToBlank(TakeWord());
        const auto description = TakeField();
        // Replaces the lines instead of appending, so an item in eventItem.txt overrides the
        // description that item.txt gave it.
        identified.description.assign(description.begin(), description.end());

        ItemTexts& unidentified = entry.unidentified;
        const Token name = TakeWord();
        // The spelling has to match the data file, so don't correct it. If the note weren't
        // recognised, it would become the item's name, and the next field, which is the id of the
        // next item, would be read as the description.
        if (name.find("idenitfied equal unidentified") != name.npos) {
            unidentified.name = identified.name;
            unidentified.description = identified.description;
            return;
        }
        unidentified.name = UnderscoreToBlank(name);
        const auto description2 = TakeField();
        unidentified.description.assign(description2.begin(), description2.end());
    }

    // Must be declared before m_tokens: members are initialised in this order, and the initializer
    // of m_tokens already uses the reader.
    TextTable m_reader;
    TextTable::Tokens m_tokens;
    std::size_t m_next = 0;
};

void LoadNames(const char* fileName, Texts texts) {
    ForEachTableRow<2>(fileName, [texts](const Token* row) {
        (GetOrAddItemTableEntry(TokenToInt(row[0])).*texts).name = UnderscoreToBlank(row[1]);
    });
}

void LoadDescriptions(const char* fileName, Texts texts) {
    // Lines are appended, so an id that is in both the event file and the regular file gets the
    // lines of both. LoadNames, in contrast, keeps the last name.
    ForEachLine(fileName, [texts](int id, Token line) {
        (GetOrAddItemTableEntry(id).*texts).description.push_back(DescrambleText(std::string(line)));
    });
}

void LoadResNames(const char* fileName, Texts texts) {
    ForEachTableRow<2>(fileName, [texts](const Token* row) {
        (GetOrAddItemTableEntry(TokenToInt(row[0])).*texts).resName = row[1];
    });
}

using Loader = void (*)(const char* fileName, Texts texts);

void LoadIfExists(Loader load, const char* fileName, Texts texts) {
    if (FileExists(fileName)) load(fileName, texts);
}

void LoadNamesAndDescriptions() {
    bool hasScript = false;
    for (const char* script : {"item.txt", "eventItem.txt"}) {
        if (!FileExists(script)) continue;
        hasScript = true;
        ItemTextFile(script).ReadAll();
    }
    // A single script is enough to skip all the tables below.
    if (hasScript) return;

    // The event files come first, so the regular files win where both name the same item.
    LoadIfExists(LoadNames, "EventNum2ItemDisplayNameTable.txt", kUnidentifiedTexts);
    LoadIfExists(LoadDescriptions, "EventNum2itemDescTable.txt", kUnidentifiedTexts);
    LoadIfExists(LoadNames, "EventIdNum2ItemDisplayNameTable.txt", kIdentifiedTexts);
    LoadIfExists(LoadDescriptions, "EventIdNum2itemDescTable.txt", kIdentifiedTexts);
    LoadNames("Num2ItemDisplayNameTable.txt", kUnidentifiedTexts);
    LoadDescriptions("Num2itemDescTable.txt", kUnidentifiedTexts);
    LoadNames("IdNum2ItemDisplayNameTable.txt", kIdentifiedTexts);
    LoadDescriptions("IdNum2itemDescTable.txt", kIdentifiedTexts);
}

void LoadItemValues() {
    LoadResNames("Num2ItemResNameTable.txt", kUnidentifiedTexts);
    LoadResNames("IdNum2ItemResNameTable.txt", kIdentifiedTexts);
    // Here the event files come last, so their resource names replace the regular ones.
    LoadIfExists(LoadResNames, "EventNum2ItemResNameTable.txt", kUnidentifiedTexts);
    LoadIfExists(LoadResNames, "EventIdNum2ItemResNameTable.txt", kIdentifiedTexts);

    ForEachTableRow<2>("itemSlotTable.txt", [](const Token* row) {
        GetOrAddItemTableEntry(TokenToInt(row[0])).location = TokenToInt(row[1]);
    });
    ForEachTableRow<3>("itemParamTable.txt", [](const Token* row) {
        auto& parameters = GetOrAddItemTableEntry(TokenToInt(row[0])).parameters;
        // Values are added in pairs. A second row for the same id leaves four numbers, with the
        // first row's pair in front.
        parameters.insert(parameters.end(), {TokenToInt(row[1]), TokenToInt(row[2])});
    });
    ForEachTableRow<2>("itemSlotCountTable.txt", [](const Token* row) {
        GetOrAddItemTableEntry(TokenToInt(row[0])).slotCount = TokenToInt(row[1]);
    });
}

void LoadCards() {
    const auto card = [](Token id) -> CardTableEntry& { return g_cardTable[TokenToInt(id)]; };
    // Creating the entry is the purpose: IsCardItem only asks whether the id is in the table.
    ForEachTableRow<1>("CardItemNameTable.txt", [&](const Token* row) { card(row[0]); });
    ForEachTableRow<2>("Num2CardIllustNameTable.txt",
                       [&](const Token* row) { card(row[0]).illustName = row[1]; });
    ForEachTableRow<2>("CardPrefixNameTable.txt", [&](const Token* row) { card(row[0]).prefix = row[1]; });
    // The texts of these cards belong behind the item's name, not before it.
    ForEachTableRow<1>("CardPostfixNameTable.txt", [&](const Token* row) {
        // Relies on the prefix file having been read already, since it provides the text to be
        // moved.
        CardTableEntry& entry = card(row[0]);
        if (entry.prefix.empty()) return;  // The card is listed twice, and its text was already moved.
        entry.suffix = std::move(entry.prefix);
        // A moved-from string has no guaranteed content. Clearing it lets the check above
        // recognise a second row, which would otherwise overwrite the suffix.
        entry.prefix.clear();
    });
}

void LoadOtherLists() {
    ForEachTableRow<1>("BookItemNameTable.txt",
                       [](const Token* row) { g_bookItemTable[TokenToInt(row[0])].emplace_back(row[0]); });
    // Not every regional edition has this file.
    ForEachTableRow<6>("questID2display.txt", [](const Token* row) {
        std::copy_n(row + 1, 5, g_questDisplayTable[TokenToInt(row[0])].begin());
    });
    ForEachLine("MetalProcessItemList.txt",
                [](int id, Token line) { g_metalProcessItemTable[id].emplace_back(line); });
}

// Sets the names, images and descriptions that the game shows for items and cards with an unknown id. If the
// tables contain the id 0, its entry gets the same texts.
void SetTextsOfUnknownItems() {
    // Yields the table's own entry or the fallback. The reference return type matters: with a
    // copy, the changes below would be lost.
    const auto yielded = [](auto& table, auto& unknown, int id) -> auto& {
        const auto found = table.find(id);
        return found == table.end() ? unknown : found->second;
    };

    ItemTableEntry& item = yielded(g_itemTable, g_unknownItem, 0);
    for (const Texts texts : {kIdentifiedTexts, kUnidentifiedTexts}) {
        (item.*texts).name = "Unknown Item";
        (item.*texts).resName = "사과";
        (item.*texts).description.emplace_back("Unknown Item");
    }
    // If the table has an id 0, the fallback also takes over its location, slot count and
    // parameters. Otherwise `item` is the fallback itself, and the assignment changes nothing.
    g_unknownItem = item;

    CardTableEntry& card = yielded(g_cardTable, g_unknownCard, 0);
    // With empty prefix and suffix, an unknown card adds no words to an item's name.
    card = {.illustName = "sorry", .prefix = {}, .suffix = {}};
    g_unknownCard = card;
}

template <typename Entry>
const Entry& FindOrDefault(const std::map<int, Entry>& table, int id, const Entry& other) {
    const auto found = table.find(id);
    return found == table.end() ? other : found->second;
}

}  // namespace

void LoadItemTables() {
    g_itemTable.clear();
    g_cardTable.clear();
    g_metalProcessItemTable.clear();
    g_bookItemTable.clear();
    g_questDisplayTable.clear();
    // Without this reset, the description of the unknown item would gain a line with each reload.
    g_unknownItem = {};
    g_unknownCard = {};

    LoadNamesAndDescriptions();
    LoadItemValues();
    LoadCards();
    LoadOtherLists();
    // Has to run last, because it looks for the id 0 in the finished tables.
    SetTextsOfUnknownItems();
}

const ItemTableEntry& GetItemTableEntry(int id) { return FindOrDefault(g_itemTable, id, g_unknownItem); }

// A new id gets an empty entry. From then on GetItemTableEntry returns that entry rather than
// "Unknown Item", even if its name was never filled in.
ItemTableEntry& GetOrAddItemTableEntry(int id) { return g_itemTable[id]; }

const CardTableEntry& GetCardTableEntry(int id) { return FindOrDefault(g_cardTable, id, g_unknownCard); }

bool IsCardItem(int id) { return g_cardTable.contains(id); }

bool IsBookItem(int id) { return g_bookItemTable.contains(id); }

const std::vector<std::string>& GetMetalProcessList(int id) {
    // Static, because the function returns a reference to it.
    static const std::vector<std::string> none;
    return FindOrDefault(g_metalProcessItemTable, id, none);
}

const QuestDisplayEntry& GetQuestDisplayEntry(int id) {
    static const QuestDisplayEntry none;
    return FindOrDefault(g_questDisplayTable, id, none);
}

void SearchItemIdsByName(std::vector<int>& ids, std::string_view text, bool cardsOnly, bool substring) {
    const std::string wanted = DecodeCharsetCodes(text);
    const auto matches = [&](const std::string& displayName) {
        const std::string name = DecodeCharsetCodes(displayName);
        return name == wanted || (substring && Contains(name, wanted, GetDecodedTextCodePage()));
    };
    for (const auto& [id, entry] : g_itemTable) {
        const auto card = g_cardTable.find(id);
        const bool isCard = card != g_cardTable.end();
        // Entries without an identified name, such as those created only by a row about slots, are
        // never found, not even by a card's prefix.
        if ((cardsOnly && !isCard) || entry.identified.name.empty()) continue;
        // One combined condition, so an id is added once even if both its name and its prefix
        // match. The ids come in ascending order, as the map is sorted.
        if (matches(entry.identified.name) ||
            (isCard && (matches(card->second.prefix) || matches(card->second.suffix))))
            ids.push_back(id);
    }
}
