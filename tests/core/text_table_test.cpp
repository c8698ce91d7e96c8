/*
 * Tests how a table is split at '#' in three modes and how a token becomes a number. `Load` copies
 * the tokens into strings, so the results can be compared after its reader is gone.
 */
#include "core/text_table.h"

#include <gtest/gtest.h>

#include "tests/support/client_folder.h"

namespace {

using Texts = std::vector<std::string>;

Texts Load(TextTable::Mode mode) {
    TextTable reader;
    TextTable::Tokens tokens;
    EXPECT_TRUE(reader.Load(tokens, "table.txt", mode));
    Texts texts;
    // A token without data marks the end of a record. An empty field is different: it has data of
    // length 0.
    for (const auto token : tokens) texts.emplace_back(token.data() == nullptr ? "(end)" : token);
    return texts;
}

}  // namespace

TEST(TextTable, SplitsInEachMode) {
    TempClientFolder folder;
    for (const std::string end : {"\r\n", "\n"}) {
        folder.Write("table.txt",
                     "12#Name#" + end + "// note#x" + end + "13#No end" + end + "#" + end + "last");
        // Text without a closing '#' is dropped here. The next mode keeps it if a line break
        // follows, so "No end" appears, but "last" doesn't.
        EXPECT_EQ(Load(TextTable::kFields), (Texts{"12", "Name", "13", ""}));
        EXPECT_EQ(Load(TextTable::kFieldsAndLines), (Texts{"12", "Name", "13", "No end", ""}));
    }

    folder.Write("table.txt", "501#\r\nRed#\r\nline one\r\nline two#\r\n");
    EXPECT_EQ(Load(TextTable::kMarkedFields),
              (Texts{"501", "(end)", "Red", "(end)", "line one", "line two", "(end)"}));
}

TEST(TextTable, MissingFileIsSilent) {
    TempClientFolder folder;
    TextTable reader;
    // Old tokens must go even if the file is missing.
    TextTable::Tokens tokens{"old"};
    EXPECT_FALSE(reader.Load(tokens, "none.txt", TextTable::kFields));
    EXPECT_TRUE(tokens.empty());
    EXPECT_TRUE(TempClientFolder::Errors().empty());
}

TEST(TextTable, ReadsNumbers) {
    // Reading stops at the first character that isn't a digit. A number too large for an int gives
    // 0, not the largest int.
    for (const auto& [text, number] : std::initializer_list<std::pair<const char*, int>>{
             {"501", 501}, {" -7x", -7}, {"+3", 3}, {"", 0}, {"abc", 0}, {"99999999999", 0}})
        EXPECT_EQ(TokenToInt(text), number) << text;
}
