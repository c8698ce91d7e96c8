/*
 * Checks how the item tables are read from text files and then looked up by id or name. Each test
 * works in a temporary client folder, calls LoadItemTables and asks the global tables. Files that
 * a test doesn't write are absent, and ids without entries get defaults. The code page and the
 * character set flag are global settings, so the tests that change them put them back.
 */
#include "session/items/item_tables.h"

#include <gtest/gtest.h>

#include "core/service.h"
#include "render/fonts.h"
#include "render/texts/korean_service.h"
#include "session/items/item_info.h"
#include "tests/support/client_folder.h"

namespace {

using Texts = std::vector<std::string>;

class ItemTables : public testing::Test {
protected:
    ~ItemTables() override {
        g_serviceType = kKoreanService;
        // Loading from an empty folder clears the global tables, which would otherwise keep this
        // test's entries.
        TempClientFolder empty;
        LoadItemTables();
    }
    TempClientFolder m_folder;
};

}  // namespace

TEST_F(ItemTables, ReadsTheSeparateTables) {
    m_folder.Write("IdNum2ItemDisplayNameTable.txt", "501#Herb_Tonic#\r\n502#Orange#\r\n");
    m_folder.Write("Num2ItemDisplayNameTable.txt", "501#Potion#\r\n");
    // Description lines are descrambled when read. "Line A" is written in scrambled form and comes
    // back readable, because applying DescrambleText twice restores it; the plain B comes out as
    // DescrambleText("B").
    m_folder.Write("IdNum2itemDescTable.txt",
                   "501#\r\n" + DescrambleText("Line A") + "\r\nB\r\n#\r\n502#\r\nC\r\n");
    m_folder.Write("IdNum2ItemResNameTable.txt", "501#red#\r\n");
    // The event file names the same item again and wins: festive replaces red.
    m_folder.Write("EventIdNum2ItemResNameTable.txt", "501#festive#\r\n");
    m_folder.Write("itemSlotTable.txt", "501#32#\r\n");
    m_folder.Write("itemSlotCountTable.txt", "501#3#\r\n");
    m_folder.Write("itemParamTable.txt", "501#17#4#\r\n502#1#\r\n");
    m_folder.Write("BookItemNameTable.txt", "502#\r\n");
    m_folder.Write("MetalProcessItemList.txt", "501\r\nore\r\ncoal\r\n");
    m_folder.Write("questID2display.txt", "7001#Title#icon#picture#one#two#\r\n");
    LoadItemTables();

    const ItemTableEntry& item = GetItemTableEntry(501);
    EXPECT_EQ(item.identified.name, "Herb Tonic");
    EXPECT_EQ(item.unidentified.name, "Potion");
    EXPECT_EQ(item.identified.description, (Texts{"Line A", DescrambleText("B")}));
    EXPECT_EQ(item.identified.resName, "festive");
    EXPECT_EQ(item.location, 32);
    EXPECT_EQ(item.slotCount, 3);
    EXPECT_EQ(item.parameters, (std::vector{17, 4}));
    EXPECT_TRUE(IsBookItem(502) && !IsBookItem(501));
    EXPECT_EQ(GetMetalProcessList(501), (Texts{"ore", "coal"}));
    EXPECT_TRUE(GetMetalProcessList(502).empty());
    EXPECT_EQ(GetQuestDisplayEntry(7001)[4], "two");
}

TEST_F(ItemTables, ReadsItemScripts) {
    // Each text ends with #. An entry holds name and description twice, first identified, then
    // unidentified; for item 501 a special line in place of the second pair makes both the same.
    m_folder.Write("item.txt",
                   "501#\r\nHerb_Tonic#\r\nline one\r\nline two#\r\nidenitfied equal unidentified#\r\n"
                   "502#\r\nSword#\r\nsharp#\r\nBlade#\r\nblunt?#\r\n");
    // Ignored because item.txt is there: the name of 501 stays Herb Tonic.
    m_folder.Write("IdNum2ItemDisplayNameTable.txt", "501#not read#\r\n");
    LoadItemTables();
    for (const bool identified : {true, false}) {
        EXPECT_EQ(GetItemTableEntry(501).Texts(identified).name, "Herb Tonic");
        EXPECT_EQ(GetItemTableEntry(501).Texts(identified).description, (Texts{"line one", "line two"}));
    }
    EXPECT_EQ(GetItemTableEntry(502).unidentified.name, "Blade");
    EXPECT_EQ(GetItemTableEntry(502).unidentified.description, Texts{"blunt?"});
    EXPECT_TRUE(TempClientFolder::Errors().empty());

    m_folder.Write("item.txt", "503#\r\nAxe#\r\nheavy#\r\n");
    LoadItemTables();
    EXPECT_EQ(GetItemTableEntry(503).identified.name, "Axe");
    // The entry stops after its identified texts: the name is kept, and the same message is
    // reported twice. Texts{2, ...} means two copies here, as 2 can't become a string.
    EXPECT_EQ(TempClientFolder::Errors(), (Texts{2, "item.txt 스크립트를 확인해주세요."}));
}

// In some code pages, the second byte of a character may look like an underscore.
TEST_F(ItemTables, ReplacesUnderscoresOnlyBetweenCharacters) {
    g_codePage = 932;
    // In code page 932, 0x83 starts a two-byte character, whose second byte 0x5f equals an
    // underscore. Only the separate underscore after it becomes a blank.
    m_folder.Write("IdNum2ItemDisplayNameTable.txt", "501#\x83\x5f_x#\r\n");
    LoadItemTables();
    EXPECT_EQ(GetItemTableEntry(501).identified.name, "\x83\x5f x");
    g_codePage = 949;
}

TEST_F(ItemTables, UnknownIdsHaveDefaults) {
    // The second round loads again after the unknown id was looked up, so neither the lookup nor
    // the reload may change the defaults.
    for (int load = 0; load < 2; ++load) {
        LoadItemTables();
        ItemInfo item;
        item.SetItemId(12345);
        EXPECT_EQ(item.GetItemName(), "Unknown Item");
        EXPECT_EQ(item.GetResName(), "사과");
        EXPECT_EQ(item.GetDescription(), Texts{"Unknown Item"});
        EXPECT_EQ(GetCardTableEntry(12345).illustName, "sorry");
        EXPECT_FALSE(IsCardItem(12345));
    }
}

TEST_F(ItemTables, FindsItemsByName) {
    m_folder.Write("IdNum2ItemDisplayNameTable.txt",
                   "501#Red_Tonic#\r\n502#Red#\r\n4001#Poring_Card#\r\n4002#Beetle_Card#\r\n"
                   "503#철광석#\r\n504#쑥떡#\r\n505#Old |a2K\xfdl\xfd\xe7#\r\n");
    m_folder.Write("CardPrefixNameTable.txt", "4001#Lucky#\r\n4002#of_Red#\r\n");
    // Listing a card here turns its prefix into a suffix. The id stands twice, and the repetition
    // must not replace the suffix with the now empty prefix.
    m_folder.Write("CardPostfixNameTable.txt", "4002#\r\n4002#\r\n");
    LoadItemTables();
    EXPECT_EQ(GetCardTableEntry(4002).suffix, "of_Red");
    EXPECT_EQ(GetCardTableEntry(4002).prefix, "");

    const auto search = [](const char* text, bool cardsOnly, bool substring) {
        std::vector<int> ids;
        SearchItemIdsByName(ids, text, cardsOnly, substring);
        return ids;
    };
    EXPECT_EQ(search("Red", false, false), std::vector{502});
    // 4002 is found by its suffix of_Red, as its name, Beetle Card, has no Red in it.
    EXPECT_EQ(search("Red", false, true), (std::vector{501, 502, 4002}));
    EXPECT_EQ(search("Red", true, true), std::vector{4002});
    EXPECT_EQ(search("Lucky", false, false), std::vector{4001});
    // The name of item 503 contains the same two bytes, but in two different characters.
    EXPECT_EQ(search("떡", false, true), std::vector{504});
    g_useCharsetCode = true;
    EXPECT_EQ(search("Old K|a2\xfdl", false, true), std::vector{505})
        << "character set codes don't matter for the search";
    g_useCharsetCode = false;
}
