// Other players read exactly what a player has typed, whatever regional editions and keyboards they use.
#include <functional>

#include "core/service.h"
#include "platform/window.h"
#include "render/texts/file_names.h"
#include "render/texts/format_text.h"
#include "render/texts/text_encoding.h"
#include "tests/support/scoped_service.h"
#include "tests/ui/control_host.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/keys.h"

namespace {

// One text that is typed under one service, with the bytes that the box must return for it.
// `canBeName` is also used the other way round: a text that can't be a name needs a character set
// code in a pet's name.
struct Row {
    int service, server;
    std::u8string typed;
    // The text that the text box returns.
    std::string text;
    bool canBeName;
};
// A code such as "|cc" tells which character set the bytes after it belong to. It stands before
// the first letter that needs it, not at the start of the text: "/w " comes before the code. In
// "M|ee\xfc", the "ü" already comes after the code, because one set has both "ü" and "Ś". The "a"
// of "Žan" is written as \x61, since the compiler would read "\x8ean" as one long number.
const Row kRows[] = {
    {kKoreanService, 0, u8"홍길동", "홍길동", true},
    {kThaiService, 0, u8"ที่", "\xb7\xd5\xe8", true},
    {kRussianService, 0, u8"Дубы", "\xc4\xf3\xe1\xfb", true},
    {kRussianService, kInternationalServer, u8"Дубы", "\xc4\xf3\xe1\xfb", true},
    {kEuropeanService, 0, u8"Müller", "M\xfcller", true},
    // This can't be a name, because systems with the Turkish code page would show "Şórğur".
    {kEuropeanService, 0, u8"Þórður", "\xde\xf3r\xf0ur", false},
    {kEnglishService, kInternationalServer, u8"Žan", "\x8e\x61n", false},
    {kIndonesianService, kInternationalServer, u8"Žan", "\x8e\x61n", true},
    {kEuropeanService, 0, u8"Mü Świerszcz", "M|ee\xfc \x8cwierszcz", false},
    {kEuropeanService, 0, u8"/w Дубы", "/w |cc\xc4\xf3\xe1\xfb", false},
    {kEuropeanService, 0, u8"안녕", "|81안녕", false},
    // The player has typed these characters. They aren't a character set code.
    {kEuropeanService, 0, u8"|be|", "||00be|", false},
    {kJapaneseService, kInternationalServer, u8"안녕", "|81안녕", false},
};

}  // namespace

TEST(TypedTexts, AreReadAsTheyWereTyped) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    auto* const entry = host->NewChild<UIEditCtrl>(10, 10, 100, 16);
    auto* const other = host->NewChild<UIEditCtrl>(10, 40, 100, 16);
    for (const Row& row : kRows) {
        // The service lasts for one row, and everything that depends on its code page has to
        // happen inside the loop.
        const ScopedService service(row.service, row.server);
        const std::string typed = Bytes(row.typed);
        SCOPED_TRACE(typed);
        screen.Click(entry);
        entry->SetText({});
        TypeLetters(typed);
        EXPECT_EQ(entry->GetText(), row.text);
        screen.Click(other);
        other->SetText({});
        // Greek letters need another character set than the first box uses. The character set in
        // use must belong to a box and not be shared between them.
        TypeLetters(u8"Ελλάδα");
        EXPECT_EQ(entry->GetText(), row.text) << "letters in another text box don't change this one";
        // The text is copied with its codes. The "!" must continue in the character set that the
        // copied text ends with, so no further code may appear before it.
        other->SetText(entry->GetText());
        screen.PressKey(platform::kKeyEnd);
        TypeLetters("!");
        EXPECT_EQ(other->GetText(), row.text + "!")
            << "the text can be copied to another text box and continued";

        // The bytes of a text in the player's own character set don't tell which set it is. With
        // the code added, they can be turned back into exactly what was typed.
        EXPECT_EQ(TextToUtf8(AddCharsetCode(row.text)), typed) << "the text in a chat line";
        const std::string dots = Bytes(u8"…");
        // The dots come after the inserted text but belong to the format. A character set that
        // begins inside the inserted text must end with it, or the dots would be read in the wrong
        // one.
        EXPECT_EQ(TextToUtf8(FormatText(TextFromUtf8("%s" + dots), row.text)), typed + dots)
            << "the text as part of another one";
        EXPECT_EQ(IsReadableByAll(row.text), row.canBeName) << "the text as a name";
        EXPECT_EQ(HasCharsetCode(AddCharsetCodeIfNeeded(row.text)), !row.canBeName)
            << "the text as a pet's name";
        std::string onDisk = typed;
        // These two characters can't stay in a file name, so "/w Дубы" is expected as "_w Дубы"
        // and "|be|" as "_be_". Replacing single bytes of UTF-8 works here, because the bytes of
        // longer characters are never equal to an ASCII character.
        std::ranges::replace_if(onDisk, [](char c) { return c == '/' || c == '|'; }, '_');
        EXPECT_EQ(TextToUtf8(FileNameToText(ToFileName(row.text))), onDisk) << "the text as a file name";
    }
}

TEST(TypedTexts, KeepCombiningMarksInOtherCharacterSet) {
    UIScreen screen;
    const ScopedService service(kEuropeanService);
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    auto* const entry = host->NewChild<UIEditCtrl>(10, 10, 100, 16);
    screen.Click(entry);
    TypeLetters(u8"\u0301");  // Only the Vietnamese character set has this mark.
    screen.PressKey(platform::kKeyHome);
    // After the "o", the caret is between this letter and its mark. The next letter has to follow the mark.
    TypeLetters(u8"oΚ");
    // If the "Κ" went in at the caret, directly after the "o", it would take the accent away from
    // that letter.
    const std::string whole = Bytes(u8"óΚ");
    EXPECT_EQ(TextToUtf8(entry->GetText()), whole);
}

TEST(TypedTexts, ReplaceOnlyUnsupportedCharacters) {
    UIScreen screen;
    const ScopedService service(kEuropeanService);
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    auto* const entry = host->NewChild<UIEditCtrl>(10, 10, 100, 16);
    screen.Click(entry);
    // The European character sets have no Korean letters, but another set does, so these are kept
    // with a code. No set has the last character, and only this one becomes "?".
    platform::SetClipboardText(Bytes(u8"안녕 \U0001F600"));
    screen.PressKeyWith(platform::kKeyControl, 'V');
    EXPECT_EQ(entry->GetText(), "|81안녕 ?");
}

// Hebrew is written from right to left, so its first letter is on the right.
TEST(TypedTexts, SelectAndTypeFromRightToLeft) {
    UIScreen screen;
    const ScopedService service(kEuropeanService);
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    UIEditCtrl* const entries[] = {host->NewChild<UIEditCtrl>(10, 10, 100, 16),
                                   host->NewChild<UIEditCtrl3>(10, 40, 100, 32)};
    // The box with one line and the box with several lines have to behave in the same way.
    for (UIEditCtrl* const entry : entries) {
        // This row of pixels is near the upper edge of the box, above the letters, so it is white
        // unless the caret or the selection covers it.
        const auto isMarked = [&](int x) { return screen.Pixel(entry, x, 2) != 0xffffff; };
        screen.Click(entry);
        TypeLetters(u8"אבגד");
        screen.RunFrame();
        const int left = 3, right = left + entry->GetTextWidth(entry->GetText());
        EXPECT_TRUE(isMarked(left)) << "the caret is at the left end";
        EXPECT_FALSE(isMarked(right));
        // Home goes to the beginning of the text, which is the right end here.
        screen.PressKey(platform::kKeyHome);
        EXPECT_FALSE(isMarked(left));
        EXPECT_TRUE(isMarked(right));
        // Left moves forwards in Hebrew text, so with Shift it selects the first letter, the one
        // at the right end.
        screen.PressKeyWith(platform::kKeyShift, platform::kKeyLeft);
        EXPECT_TRUE(isMarked(right - 2)) << "the first letter is selected";
        EXPECT_FALSE(isMarked(left + 1));
        // The left end is the end of the text, so the new letter comes last.
        screen.Click(entry, left + 1, 8);
        TypeLetters(u8"ה");
        const std::string whole = Bytes(u8"אבגדה");
        EXPECT_EQ(TextToUtf8(entry->GetText()), whole);

        entry->SetText({});
        TypeLetters(u8"a אב b");
        // The 7 bytes are "a " with 2, the character set code with 3 and the two Hebrew letters
        // with 2. Their width leads to the right edge of the Hebrew word, where its first letter
        // is.
        const int start = left + entry->GetTextWidth(entry->GetText().substr(0, 7));
        screen.Click(entry, start - 1, 8);
        EXPECT_TRUE(isMarked(start)) << "the caret is at the clicked position";
        TypeLetters(u8"ג");
        // After the "ג", the caret is to its left. Right goes back before this letter, the first
        // Left passes it again, and the second Left passes the "א". The "ד" therefore goes between
        // "א" and "ב".
        for (const int key : {platform::kKeyRight, platform::kKeyLeft, platform::kKeyLeft})
            screen.PressKey(key);
        TypeLetters(u8"ד");
        const std::string mixed = Bytes(u8"a גאדב b");
        EXPECT_EQ(TextToUtf8(entry->GetText()), mixed)
            << "the arrow keys move the caret in their own direction";
    }
}

// In Hebrew text, the arrow keys move the caret in the direction in which they point, also across an empty
// line. At the edge of the text, an arrow key ends the selection.
TEST(TypedTexts, ArrowKeysCrossEmptyLines) {
    UIScreen screen;
    const ScopedService service(kEuropeanService);
    ControlHost* host = ControlHost::Open(screen, 300, 120);
    auto* const entry = host->NewChild<UIEditCtrl3>(10, 10, 100, 64);
    screen.Click(entry);
    TypeLetters(u8"א");
    for (const int key : {platform::kKeyEnter, platform::kKeyEnter}) screen.PressKey(key);
    TypeLetters(u8"ב");
    // The text is now "א", an empty line and "ב". These keys put the caret at the very beginning.
    for (const int key : {platform::kKeyUp, platform::kKeyUp, platform::kKeyHome}) screen.PressKey(key);
    // The first Left passes the "א", the second reaches the empty line and the third the beginning
    // of the last line. So the "ג" comes before the "ב".
    for (int i = 0; i < 3; ++i) screen.PressKey(platform::kKeyLeft);
    TypeLetters(u8"ג");
    // The way back takes three steps too: over the "ג", to the empty line, and to the end of the
    // first line, where the "ד" is added.
    for (int i = 0; i < 3; ++i) screen.PressKey(platform::kKeyRight);
    TypeLetters(u8"ד");
    const std::string passed = Bytes(u8"אד\n\nגב");
    EXPECT_EQ(TextToUtf8(entry->GetText()), passed);

    for (const int key : {platform::kKeyDown, platform::kKeyDown, platform::kKeyHome}) screen.PressKey(key);
    // Both letters of the last line are selected, and the caret is at the end of the text. One
    // more Left can't move it, but it ends the selection, so the "ה" is added and doesn't replace
    // the two letters.
    for (int i = 0; i < 2; ++i) screen.PressKeyWith(platform::kKeyShift, platform::kKeyLeft);
    screen.PressKey(platform::kKeyLeft);
    TypeLetters(u8"ה");
    const std::string kept = Bytes(u8"אד\n\nגבה");
    EXPECT_EQ(TextToUtf8(entry->GetText()), kept);
}

// The text box is full of "é", which takes one byte. No character set with one byte per letter also contains
// "Ж". With a "Ж" in the text, each "é" would take two bytes and the text would no longer fit, so the "Ж" is
// refused.
TEST(TypedTexts, StayUnchangedIfLetterDoesNotFit) {
    UIScreen screen;
    const ScopedService service(kEuropeanService);
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    auto* const entry = host->NewChild<UIEditCtrl>(10, 10, 100, 16);
    auto* const other = host->NewChild<UIEditCtrl>(10, 40, 100, 16);
    // The length is measured after AddCharsetCode has added its 3 bytes. So 60 letters of one byte
    // fill the limit of 63, and the 61st "é" below is refused.
    entry->SetMaxLength(63, AddCharsetCode);
    const std::string letter = Bytes(u8"Ж");
    // Selects the last letter but one. The caret goes from 60 to 58, and Shift+Right then selects
    // the letter from 58 to 59.
    const auto markOne = [&] {
        for (const int key : {platform::kKeyEnd, platform::kKeyLeft, platform::kKeyLeft})
            screen.PressKey(key);
        screen.PressKeyWith(platform::kKeyShift, platform::kKeyRight);
    };
    // The event goes straight to the key handler, as if the input method had sent it. An empty
    // text cancels the composition.
    const auto compose = [](const std::string& utf8) {
        platform::Event event;
        event.type = platform::Event::Type::Composition;
        event.text = utf8;
        g_windowMgr.Keys().OnEvent(event);
    };
    const std::function<void()> ways[] = {
        [&] { TypeLetters(letter); },
        [&] {
            // The "a" alone would fit in place of the selected letter, but nothing after the
            // refused letter is pasted either.
            platform::SetClipboardText(letter + "a");
            screen.PressKeyWith(platform::kKeyControl, 'V');
        },
        [&] {
            compose(letter);
            TypeLetters(letter);
        },
        [&] {
            compose(letter);
            compose({});
            TypeLetters(letter);
        },
        [&] {
            // The click on the other box ends the composition, which must not leave its letter
            // behind. The letter is then selected again for the last check.
            compose(letter);
            screen.Click(other);
            g_windowMgr.Focus().Set(entry);
            markOne();
        },
    };
    for (const auto& type : ways) {
        // The difference of the two pointers is the index of the way that is being tried.
        SCOPED_TRACE(&type - ways);
        entry->SetText({});
        g_windowMgr.Focus().Set(entry);
        for (int i = 0; i < 61; ++i) TypeLetters(u8"é");
        EXPECT_EQ(entry->GetText(), std::string(60, '\xe9'));
        markOne();
        type();
        // Composing takes the selected letter out of the text for a while. When the new letter is
        // refused, the old one has to come back.
        EXPECT_EQ(entry->GetText(), std::string(60, '\xe9'));
        // The "a" takes the place of the selected "é" and makes the text full again, so the "b" is
        // refused. If nothing were selected, neither letter would fit.
        TypeLetters("ab");
        EXPECT_EQ(entry->GetText(), std::string(58, '\xe9') + "a\xe9") << "the same letter is still selected";
    }
}
