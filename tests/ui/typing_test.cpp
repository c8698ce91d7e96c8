// What keys, the clipboard and the input method do to a text.
#include <gtest/gtest.h>

#include "platform/window.h"
#include "ui/controls/typed_text.h"

namespace {

// Edits a text with the events that a player's keyboard causes.
class Typing : public testing::Test {
protected:
    // A new window first gets some events that may release all keys. So process these before the test begins.
    Typing() {
        for (platform::Event event; window->Poll(event);) {
        }
    }
    // ApplyEditingKey gets only the key itself, so a held Shift or Ctrl has to be known from the
    // window's events. The held key therefore goes down first and up last, and the text is edited
    // while both are down.
    void Press(int key, int heldKey = 0) {
        if (heldKey != 0) Send(platform::Event::Type::KeyDown, heldKey);
        Send(platform::Event::Type::KeyDown, key);
        ApplyEditingKey(key, text);
        Send(platform::Event::Type::KeyUp, key);
        if (heldKey != 0) Send(platform::Event::Type::KeyUp, heldKey);
    }
    // An event takes effect when it is polled. The loop empties the queue, so the state of the
    // keys is up to date when this returns.
    void Send(platform::Event::Type type, int key) {
        platform::Event event;
        event.type = type;
        event.key = key;
        window->Push(event);
        while (window->Poll(event)) {
        }
    }
    void Input(platform::Event::Type type, const std::string& utf8, int cursor = 0) {
        platform::Event event;
        event.type = type;
        event.text = utf8;
        event.cursor = cursor;
        // The event has to count as handled even if its text can't be used in the end, as with the
        // refused password below.
        EXPECT_TRUE(ApplyInput(event, text));
    }
    void Type(const std::string& utf8) { Input(platform::Event::Type::Text, utf8); }
    void Compose(const std::string& utf8, int cursor) {
        Input(platform::Event::Type::Composition, utf8, cursor);
    }

    std::unique_ptr<platform::Window> window = platform::Window::Create("test", 16, 16, false);
    TypedText text;
};

const char* const kKorean = "\xea\xb0\x80\xeb\x82\x98";  // Two characters in UTF-8.

}  // namespace

TEST_F(Typing, KeysMoveOverWholeCharacters) {
    Type(kKorean);
    EXPECT_EQ(text.Letters(), "가나");
    // The caret counts bytes. One step to the left goes from 4 to 2, over a whole Korean letter.
    Press(platform::kKeyLeft);
    EXPECT_EQ(text.Caret(), 2);
    Press(platform::kKeyBackspace);
    EXPECT_EQ(text.Letters(), "나");
    Press(platform::kKeyDelete);
    EXPECT_EQ(text.Letters(), "");
    // With an empty text, both keys do nothing and the caret stays at 0.
    Press(platform::kKeyDelete);
    Press(platform::kKeyBackspace);
    EXPECT_EQ(text.Caret(), 0);
}

TEST_F(Typing, ShiftSelectsAndTypingReplaces) {
    Type("hello");
    Press(platform::kKeyLeft);
    // The caret is before the "o", so this selects "hell" from 0 to 4, and the "J" replaces it.
    Press(platform::kKeyHome, platform::kKeyShift);
    EXPECT_EQ(text.Selection().end, 4);
    Type("J\t\r\x1b");  // Control characters are ignored.
    EXPECT_EQ(text.Letters(), "Jo");
    // Positions outside the text are moved to its ends, here 0 and 2.
    text.Select(-3, 99);
    EXPECT_EQ(text.Anchor(), 0);
    EXPECT_EQ(text.Caret(), 2);
    Press(platform::kKeyBackspace);
    EXPECT_EQ(text.Letters(), "");
}

TEST_F(Typing, PasswordIsCopiedAsAsterisks) {
    Type("secret");
    text.Select(0, 6);
    Press('C', platform::kKeyControl);
    EXPECT_EQ(platform::ClipboardText(), "secret");
    text.SetPassword(true);
    Press('X', platform::kKeyControl);
    EXPECT_EQ(platform::ClipboardText(), "******");
    EXPECT_EQ(text.Letters(), "");
    platform::SetClipboardText(kKorean);
    // The clipboard holds UTF-8, and the password gets the letters in the code page of the game.
    Press(platform::kKeyInsert, platform::kKeyShift);
    EXPECT_EQ(text.Letters(), "가나");
    Press('C', platform::kKeyControl);  // Nothing is selected, so the clipboard keeps its text.
    EXPECT_EQ(platform::ClipboardText(), kKorean);
}

TEST_F(Typing, PasswordRefusesUnsupportedComposition) {
    Type("secret");
    text.Select(0, 6);
    text.SetPassword(true);
    // The composition itself is accepted and hides the selected text. When it ends, the unknown
    // character is refused and "secret" comes back.
    Compose("\xf0\x9f\x98\x80", 1);
    EXPECT_FALSE(EndComposition(text));  // This is called when the player clicks elsewhere.
    EXPECT_EQ(text.Letters(), "secret");
    EXPECT_TRUE(text.HasRejectedText());
}

TEST_F(Typing, CompositionAppearsAtCaretUntilCommitted) {
    Type("abcd");
    text.Select(1, 3);
    // The selected "bc" is removed at once, but the composed letters are kept apart from the text.
    // The cursor is given as 1 character and returned as 2 bytes.
    Compose(kKorean, 1);
    EXPECT_EQ(text.Composition(), "가나");
    EXPECT_EQ(text.CompositionCursor(), 2);
    EXPECT_EQ(text.Letters(), "ad");
    EXPECT_EQ(text.Caret(), 1);
    Type(kKorean);
    EXPECT_EQ(text.Composition(), "");
    EXPECT_EQ(text.Letters(), "a가나d");
}
