/*
 * Checks that CWordFilter finds forbidden words in any mix of upper and lower case, but not where
 * a match would begin in the middle of a character. One test loads its words from a file in code
 * page 949, where a character can take two bytes; the other adds them one by one and uses texts
 * with character set codes such as "|cc". Both set the global g_codePage before the filter gets
 * its words.
 */
#include "render/texts/word_filter.h"

#include <gtest/gtest.h>

#include "core/service.h"
#include "render/fonts.h"
#include "tests/support/client_folder.h"

TEST(WordFilter, FindsWordsOnlyAtCharacterBoundaries) {
    TempClientFolder folder;
    // The space before "rat" belongs to the word, so "pirate" is clean and "a rat" isn't. Spaces
    // before the "#" are dropped, so "end" is found in "endless". The last word is a single
    // character of two bytes.
    folder.Write("manner.txt", "ABC#\r\n// zzz\r\n rat\r\nend  #\r\n  \t#\r\n\xa1\x41#\r\n");
    g_codePage = 949;
    CWordFilter filter;
    filter.Load("manner.txt");
    struct Row {
        const char* text;
        bool isClean;
    };
    for (const Row& row : {Row{"", true},
                           {"zabcz", false},
                           {"ZABCZ", false},
                           {"ab c", true},
                           {"pirate", true},
                           {"a rat", false},
                           {"endless", false},
                           {"zzz", true},
                           {"\xb0\xa1\x41", true},
                           {"\xb0\xb0\xa1\x41", false}}) {
        EXPECT_EQ(filter.IsClean(row.text), row.isClean) << row.text;
        EXPECT_EQ(filter.HasForbiddenWord(row.text), !row.isClean);
    }
    // Loading replaces the old words, so after a missing file the filter is empty.
    filter.Load("manner.txt");
    filter.Load("missing.txt");
    EXPECT_TRUE(filter.IsClean("abc"));
}

TEST(WordFilter, IgnoresCharacterSetCodes) {
    g_codePage = 1252;
    g_useCharsetCode = true;
    CWordFilter filter;
    // The codes between letters don't hide a word: "b|ccAd" still contains "bad". But the letters
    // of a code aren't text, so "de" isn't found in "|de".
    for (const char* word : {"bad", "k\xfcss", "\x9cuf", "de", "|cc\xe4\xf3\xf0\xe0\xea"})
        filter.AddWord(word);
    struct Row {
        const char* text;
        bool isClean;
    };
    for (const Row& row : {Row{"b|ccAd", false},
                           {"|ccB|00a|ee|eed", false},
                           {"|eek\xfcss \x8c", false},
                           // In this character set, the byte 0x9C is "ś". In the forbidden word, it is "œ".
                           {"|ee\x9cuf", true},
                           {"|de\xa1", true},
                           {"|cc\xe4\xf3|00|cc\xf0\xe0\xea", false}}) {
        EXPECT_EQ(filter.IsClean(row.text), row.isClean) << row.text;
    }
    g_useCharsetCode = false;
    g_codePage = 949;
}
