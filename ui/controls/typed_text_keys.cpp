// Applies keys, the clipboard and the input method to a text that the player edits.
#include "platform/encoding.h"
#include "platform/window.h"
#include "ui/controls/typed_text.h"

namespace {

void Copy(const TypedText& text) {
    const auto [start, end] = text.Selection();
    if (start == end) return;
    const std::string selected =
        text.IsPassword() ? std::string(end - start, '*') : text.Letters().substr(start, end - start);
    platform::SetClipboardText(platform::ToUtf8(selected, text.CodePage()));
}

void Cut(TypedText& text) {
    Copy(text);
    text.DeleteSelection();
}

void Paste(TypedText& text) { text.Type(platform::ClipboardText()); }

// Deletes the selection. If nothing is selected, deletes the character between the caret and `position`.
void DeleteSelectionOrUpTo(int position, TypedText& text) {
    if (text.Anchor() == text.Caret()) text.MoveCaret(position, true);
    text.DeleteSelection();
}

}  // namespace

bool EndComposition(TypedText& text) {
    if (!text.CommitComposition()) return false;
    platform::CancelComposition();
    return true;
}

bool ApplyInput(const platform::Event& event, TypedText& text) {
    switch (event.type) {
        case platform::Event::Type::Composition: text.SetComposition(event.text, event.cursor); return true;
        case platform::Event::Type::Text: {
            std::string typed = event.text;
            std::erase_if(typed, [](char c) { return static_cast<unsigned char>(c) < ' '; });
            text.SetComposition({}, 0);
            text.Type(typed);
            return true;
        }
        // A click may focus another text box or move the caret, and an inactive program loses the input
        // method. So the uncommitted text is inserted first.
        case platform::Event::Type::MouseDown:
        case platform::Event::Type::Deactivate: return EndComposition(text);
        default: return false;
    }
}

void ApplyEditingKey(int key, TypedText& text) {
    const bool isShift = platform::IsKeyDown(platform::kKeyShift);
    const bool isControl = !isShift && platform::IsKeyDown(platform::kKeyControl);
    text.EndTyping();
    if (key == platform::kKeyBackspace) return DeleteSelectionOrUpTo(text.GetPreviousPosition(), text);
    if (isControl) {
        if (key == 'C') Copy(text);
        if (key == 'V') Paste(text);
        if (key == 'X') Cut(text);
        return;
    }
    switch (key) {
        case platform::kKeyEnd: text.MoveCaret(text.Length(), isShift); break;
        case platform::kKeyHome: text.MoveCaret(0, isShift); break;
        case platform::kKeyLeft: text.MoveCaret(text.GetPreviousPosition(), isShift); break;
        case platform::kKeyRight: text.MoveCaret(text.GetNextPosition(), isShift); break;
        case platform::kKeyInsert:
            if (isShift) Paste(text);
            break;
        case platform::kKeyDelete:
            isShift ? Cut(text) : DeleteSelectionOrUpTo(text.GetNextPosition(), text);
            break;
        default: break;
    }
}
