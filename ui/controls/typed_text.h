// The text of an entry while it is edited: its letters, without codes and all of one character set, with the
// caret, the selection, and what the input method composes at the caret. Positions count bytes.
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
    // The service's own while it has all that is typed; else another, where texts come in several sets.
    int CodePage() const;
    int Caret() const { return m_now.caret; }
    int Anchor() const { return m_now.anchor; }  // the selection lies between anchor and caret
    Range Selection() const;
    int GetPreviousPosition() const;  // where the characters beside the caret begin and end
    int GetNextPosition() const;

    void Clear(int codePage);
    void ReplaceText(std::string letters, int caret);  // in place of all
    void Select(int anchor, int caret);                // clamped to the text
    void MoveCaret(int caret, bool isSelecting) { Select(isSelecting ? Anchor() : caret, caret); }
    void DeleteSelection();

    // A password takes only what the player's own system can type again elsewhere.
    void SetPassword(bool isPassword) { m_isPassword = isPassword; }
    bool IsPassword() const { return m_isPassword; }
    bool HasRefused() const { return m_hasRefused; }  // what was typed last

    // In place of the selection. What of it finds no room may go again, up to the caret, or be taken back
    // whole: then the text stands as it was, with its selection.
    void Type(const std::string& utf8);
    int GetTypedStart() const { return m_now.caret - m_typedBytes; }
    void UndoTyping();
    void EndTyping();  // what comes now has nothing to do with what was typed before

    void SetComposition(const std::string& utf8, int cursor);  // `cursor` counts characters
    bool CommitComposition();                                  // as it is seen; false: there is none
    const std::string& Composition() const { return m_composition; }
    int CompositionCursor() const { return m_compositionCursor; }  // bytes from the composition's start

private:
    struct State {
        std::string letters;
        int caret = 0, anchor = 0;
        int codePage = g_codePage;
    };
    void Insert(std::string_view letters);
    void SwitchCodePageFor(const std::string& utf8);
    bool Refuses(const std::string& utf8);

    State m_now;
    State m_before;             // what was typed last, or is being composed
    int m_typedBytes = 0;       // before the caret
    bool m_isComposed = false;  // the text that comes next; some input methods end the composition before it
    std::string m_composition;
    int m_compositionCursor = 0;
    bool m_isPassword = false;
    bool m_hasRefused = false;
};

// What the player does with his keyboard. True when an event is, or ends, what he types.
bool ApplyInput(const platform::Event& event, TypedText& text);
void ApplyEditingKey(int key,
                     TypedText& text);  // Backspace, Delete, arrows, Home, End and the clipboard's keys
bool EndComposition(TypedText& text);   // it becomes text; false: nothing was composed
