// The text of a text box while the player edits it, with the caret, the selection and the uncommitted text of
// the input method. All letters are in the same code page, so the text needs no codes that switch between
// character sets. Positions are byte offsets.
#pragma once

#include <string>
#include <string_view>

#include "core/service.h"

namespace platform {
struct Event;
}

class TypedText {
public:
    struct Range {
        int start, end;
    };

    const std::string& Letters() const { return m_now.letters; }
    int Length() const { return static_cast<int>(m_now.letters.size()); }
    // Returns the code page of the letters. This is usually `g_codePage`. If texts can contain character set
    // codes (`g_useCharsetCode`), another code page is used when the player types letters that `g_codePage`
    // lacks.
    int CodePage() const;
    int Caret() const { return m_now.caret; }
    // The other end of the selection. Equals `Caret` if nothing is selected.
    int Anchor() const { return m_now.anchor; }
    Range Selection() const;
    // The start of the character before the caret, and the end of the one after it.
    int GetPreviousPosition() const;
    int GetNextPosition() const;

    void Clear(int codePage);
    void ReplaceText(std::string letters, int caret);
    void Select(int anchor, int caret);  // Clamps both positions to the text.
    void MoveCaret(int caret, bool isSelecting) { Select(isSelecting ? Anchor() : caret, caret); }
    void DeleteSelection();

    // A password only accepts letters that the keyboard of the player's system can type, so that the player
    // can enter it again.
    void SetPassword(bool isPassword) { m_isPassword = isPassword; }
    bool IsPassword() const { return m_isPassword; }
    bool HasRejectedText() const { return m_hasRefused; }

    // Inserts a text in place of the selection. If it doesn't fit into the text box, either remove the end of
    // the new part, which lies between `GetTypedStart` and the caret, or call `UndoTyping`, which also
    // restores the selection.
    void Type(const std::string& utf8);
    int GetTypedStart() const { return m_now.caret - m_typedBytes; }
    void UndoTyping();
    // Call this when the player does something other than typing, such as moving the caret. Otherwise
    // `UndoTyping` may later restore a text that is too old, and `HasRejectedText` stays true.
    void EndTyping();

    void SetComposition(const std::string& utf8, int cursor);  // `cursor` counts characters, not bytes.
    bool CommitComposition();  // Inserts the uncommitted text as it is. Returns false if there is none.
    const std::string& Composition() const { return m_composition; }
    // In bytes from the start of the uncommitted text.
    int CompositionCursor() const { return m_compositionCursor; }

private:
    struct State {
        std::string letters;
        int caret = 0, anchor = 0;
        int codePage = g_codePage;
    };
    void Insert(std::string_view letters);
    void SwitchCodePageFor(const std::string& utf8);
    bool RejectsText(const std::string& utf8);

    State m_now;
    State m_before;        // The text before the last typing or composition, for `UndoTyping`.
    int m_typedBytes = 0;  // The length of the last typed text, which ends at the caret.
    // Whether `m_before` was saved when the input method began to compose a text. Then the next call of
    // `Type` doesn't save it again. This stays true when the composition has ended, because some input
    // methods end it before they send the composed text.
    bool m_isComposed = false;
    std::string m_composition;
    int m_compositionCursor = 0;
    bool m_isPassword = false;
    bool m_hasRefused = false;
};

// Applies an event from the keyboard or the input method. Also inserts the uncommitted text when the player
// clicks somewhere or leaves the program. Returns true if the text may have changed.
bool ApplyInput(const platform::Event& event, TypedText& text);
// Handles Backspace, Delete, the arrow keys, Home, End, and the keys for the clipboard.
void ApplyEditingKey(int key, TypedText& text);
// Inserts the uncommitted text of the input method. Returns false if there is none.
bool EndComposition(TypedText& text);
