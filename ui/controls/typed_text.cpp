#include "ui/controls/typed_text.h"

#include <algorithm>
#include <utility>

#include "core/mbcs.h"
#include "platform/encoding.h"
#include "render/fonts.h"
#include "render/texts/text_encoding.h"

namespace {

// Returns how many bytes the first `characters` characters of a UTF-8 text take in a code page.
int GetEncodedLength(const std::string& utf8, int characters, int codePage) {
    std::size_t end = 0;
    while (end < utf8.size() && characters > 0) {
        ++end;
        while (end < utf8.size() && (static_cast<unsigned char>(utf8[end]) & 0xc0) == 0x80) ++end;
        --characters;
    }
    return static_cast<int>(platform::FromUtf8(utf8.substr(0, end), codePage).size());
}

}  // namespace

// The bytes of a password must always be the same for the same letters. So its code page doesn't depend on
// what else was typed.
int TypedText::CodePage() const {
    return m_isPassword && g_useCharsetCode ? GetUserLocaleCodePage() : m_now.codePage;
}

TypedText::Range TypedText::Selection() const {
    return {std::min(m_now.anchor, m_now.caret), std::max(m_now.anchor, m_now.caret)};
}

int TypedText::GetPreviousPosition() const {
    return static_cast<int>(PrevChar(m_now.letters, m_now.caret, CodePage()));
}

int TypedText::GetNextPosition() const {
    return static_cast<int>(NextChar(m_now.letters, m_now.caret, CodePage()));
}

// --- Changing the text

void TypedText::Clear(int codePage) {
    m_now = m_before = {};
    m_now.codePage = codePage;
    m_composition.clear();
    m_compositionCursor = 0;
    EndTyping();
}

void TypedText::ReplaceText(std::string letters, int caret) {
    m_now.letters = std::move(letters);
    Select(caret, caret);
}

void TypedText::Select(int anchor, int caret) {
    m_now.anchor = std::clamp(anchor, 0, Length());
    m_now.caret = std::clamp(caret, 0, Length());
    m_typedBytes = 0;
}

void TypedText::DeleteSelection() {
    const auto [start, end] = Selection();
    m_now.letters.erase(start, end - start);
    m_now.caret = m_now.anchor = start;
}

void TypedText::Insert(std::string_view letters) {
    m_typedBytes = static_cast<int>(letters.size());
    if (letters.empty()) return;
    DeleteSelection();
    m_now.letters.insert(m_now.caret, letters);
    m_now.anchor = m_now.caret += m_typedBytes;
}

// --- Typing

// Converts the text to a code page that has all its letters and the new ones, if there is such a code page.
void TypedText::SwitchCodePageFor(const std::string& utf8) {
    const int before = m_now.codePage;
    if (m_isPassword || platform::CanEncode(utf8, before)) return;
    DeleteSelection();  // The new letters replace the selection.
    const int codePage = FindCodePage(platform::ToUtf8(Letters(), before) + utf8);
    if (codePage == 0) return;
    // The parts before and after the caret are converted separately. The new code page may have a single
    // character for a letter with its combining marks, so these have to be in the same part.
    int caret = Caret();
    while (caret < Length() &&
           platform::IsCombiningMark(static_cast<unsigned char>(Letters()[caret]), before))
        ++caret;
    const auto converted = [&](const std::string& letters) {
        return platform::FromUtf8(platform::ToUtf8(letters, before), codePage);
    };
    const std::string left = converted(Letters().substr(0, caret));
    ReplaceText(left + converted(Letters().substr(caret)), static_cast<int>(left.size()));
    m_now.codePage = codePage;
}

// A password must not contain letters that its code page lacks. They would all become the same replacement
// character, and different passwords would be equal.
bool TypedText::RejectsText(const std::string& utf8) {
    return m_hasRefused = m_isPassword && !platform::CanEncode(utf8, CodePage());
}

void TypedText::Type(const std::string& utf8) {
    if (!std::exchange(m_isComposed, false)) m_before = m_now;
    SwitchCodePageFor(utf8);
    Insert(RejectsText(utf8) ? std::string() : platform::FromUtf8(utf8, CodePage()));
}

void TypedText::UndoTyping() {
    m_now = m_before;
    m_typedBytes = 0;
}

void TypedText::EndTyping() {
    m_hasRefused = m_isComposed = false;
    m_typedBytes = 0;
}

// --- Uncommitted text of the input method

void TypedText::SetComposition(const std::string& utf8, int cursor) {
    const std::string taken = !utf8.empty() && RejectsText(utf8) ? std::string() : utf8;
    if (m_composition.empty() && !taken.empty()) {
        m_before = m_now;
        m_isComposed = true;
        DeleteSelection();
    }
    SwitchCodePageFor(taken);
    m_composition = platform::FromUtf8(taken, CodePage());
    m_compositionCursor = GetEncodedLength(taken, cursor, CodePage());
}

bool TypedText::CommitComposition() {
    m_isComposed = false;
    if (m_composition.empty()) return false;
    Insert(std::exchange(m_composition, {}));
    m_compositionCursor = 0;
    return true;
}
