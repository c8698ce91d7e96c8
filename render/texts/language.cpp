#include "render/texts/language.h"

#include <algorithm>
#include <utility>

#include "core/mbcs.h"
#include "core/service.h"
#include "platform/encoding.h"
#include "platform/locale.h"
#include "platform/window.h"
#include "render/fonts.h"
#include "render/texts/letters.h"

namespace {

struct LanguageRow {
    std::string_view locale;
    int language;
    const char* folder;
};
constexpr LanguageRow kLanguages[] = {
    {"de", CLanguage::kGerman, "german\\"},
    {"it", CLanguage::kItalian, "italian\\"},
    {"pt", CLanguage::kPortuguese, "portuguese\\"},
    {"tr", CLanguage::kTurkish, "turkish\\"},
};

// The bytes that the first `characters` of a UTF-8 text take in a code page.
int LengthOf(const std::string& utf8, int characters, int codePage) {
    std::size_t end = 0;
    while (end < utf8.size() && characters > 0) {
        ++end;
        while (end < utf8.size() && (static_cast<unsigned char>(utf8[end]) & 0xc0) == 0x80) ++end;
        --characters;
    }
    return static_cast<int>(platform::FromUtf8(utf8.substr(0, end), codePage).size());
}

}  // namespace

CLanguage::CLanguage() : m_codePage(g_codePage), m_userLanguageFolder("english\\") {
    const std::string locale = platform::UserLocale();
    for (const LanguageRow& row : kLanguages) {
        if (locale.substr(0, locale.find('_')) != row.locale) continue;
        m_userLanguage = row.language;
        m_userLanguageFolder = row.folder;
    }
    SetLanguageFolder({});
}

void CLanguage::SetLanguageFolder(const std::string& folder) {
    m_languageFolder = folder.empty() ? m_userLanguageFolder : folder;
    if (m_languageFolder.back() != '\\') m_languageFolder += '\\';
    ForgetUIResPaths();
}

// The bytes of a password stand for themselves: they must not depend on what else was typed.
int CLanguage::InputCodePage() const {
    return m_password && g_useCharsetCode ? KeyboardCodePage() : m_codePage;
}

std::string CLanguage::GetTextWithComposition() const {
    std::string text = m_text;
    return text.insert(m_caret, m_composition);
}

CLanguage::Selection CLanguage::GetSelectionRange() const {
    return {std::min(m_anchor, m_caret), std::max(m_anchor, m_caret)};
}

void CLanguage::SetSelection(int anchor, int caret) {
    const int length = static_cast<int>(m_text.size());
    m_anchor = std::clamp(anchor, 0, length);
    m_caret = std::clamp(caret, 0, length);
    m_typedBytes = 0;
}

int CLanguage::InsertText(std::string_view text) {
    DeleteSelection();
    m_text.insert(m_caret, text);
    m_caret += static_cast<int>(text.size());
    m_anchor = m_caret;
    m_typedBytes = 0;
    return m_caret;
}

void CLanguage::PutTyped(const std::string& text) {
    if (!text.empty()) InsertText(text);
    m_typedBytes = static_cast<int>(text.size());
}

void CLanguage::TakeBack() {
    m_text = m_before.text;
    m_caret = m_before.caret;
    m_anchor = m_before.anchor;
    m_codePage = m_before.codePage;
    m_typedBytes = 0;
}

void CLanguage::DeleteSelection() {
    const auto [start, end] = GetSelectionRange();
    m_text.erase(start, end - start);
    m_caret = m_anchor = start;
}

void CLanguage::ClearInput() {
    platform::CancelComposition();
    m_text.clear();
    m_composition.clear();
    m_candidates.clear();
    m_caret = m_anchor = m_compositionCursor = m_selectedCandidate = m_typedBytes = 0;
    m_codePage = g_codePage;
    m_hasRefused = m_isComposed = false;
    m_before = {};
}

int CLanguage::CharNext(int position) const {
    return static_cast<int>(NextChar(m_text, std::max(position, 0), g_codePage));
}

void CLanguage::CaretNextChar() { m_caret = static_cast<int>(NextChar(m_text, m_caret, InputCodePage())); }
void CLanguage::CaretPrevChar() { m_caret = static_cast<int>(PrevChar(m_text, m_caret, InputCodePage())); }

void CLanguage::MoveCaretRight(int bytes) {
    const int length = static_cast<int>(m_text.size());
    if (m_caret == length) return;
    if (m_caret + bytes <= length) m_caret = std::max(m_caret + bytes, 0);
    if (!platform::IsKeyDown(platform::kKeyShift)) m_anchor = m_caret;
}

void CLanguage::MoveCaretLeft(int bytes) {
    if (m_caret == 0) return;
    if (m_caret - bytes >= 0) m_caret = std::min(m_caret - bytes, static_cast<int>(m_text.size()));
    if (!platform::IsKeyDown(platform::kKeyShift)) m_anchor = m_caret;
}

void CLanguage::CopyToClipboard() const {
    const auto [start, end] = GetSelectionRange();
    if (start == end) return;
    const std::string selected =
        m_password ? std::string(end - start, '*') : m_text.substr(start, end - start);
    platform::SetClipboardText(platform::ToUtf8(selected, InputCodePage()));
}

void CLanguage::CutToClipboard() {
    CopyToClipboard();
    DeleteSelection();
}

// Goes over to a code page that has the whole text with these letters, if there is one.
void CLanguage::TakeSetFor(const std::string& utf8) {
    if (m_password || platform::HasAllOf(utf8, m_codePage)) return;
    DeleteSelection();  // they take its place
    const int codePage = FindCodePage(platform::ToUtf8(m_text, m_codePage) + utf8);
    if (codePage == 0) return;
    // Other sets have a letter and its marks as one.
    while (m_caret < std::ssize(m_text) &&
           platform::IsMark(static_cast<unsigned char>(m_text[m_caret]), m_codePage))
        ++m_caret;
    const auto converted = [&](const std::string& text) {
        return platform::FromUtf8(platform::ToUtf8(text, m_codePage), codePage);
    };
    const std::string before = converted(m_text.substr(0, m_caret));
    m_text = before + converted(m_text.substr(m_caret));
    m_caret = m_anchor = static_cast<int>(before.size());
    m_codePage = codePage;
}

// A password takes no characters that the service's code page lacks: two that differ in them would be one.
bool CLanguage::Refuses(const std::string& utf8) {
    return m_hasRefused = m_password && !platform::HasAllOf(utf8, InputCodePage());
}

void CLanguage::Type(const std::string& utf8) {
    if (!std::exchange(m_isComposed, false)) Remember();
    TakeSetFor(utf8);
    PutTyped(Refuses(utf8) ? std::string() : platform::FromUtf8(utf8, InputCodePage()));
}

void CLanguage::PasteFromClipboard() { Type(platform::ClipboardText()); }

void CLanguage::SetComposition(const std::string& composed, int cursor) {
    const std::string utf8 = !composed.empty() && Refuses(composed) ? std::string() : composed;
    if (m_composition.empty() && !utf8.empty()) {
        Remember();
        m_isComposed = true;
        DeleteSelection();
    }
    TakeSetFor(utf8);
    m_composition = platform::FromUtf8(utf8, InputCodePage());
    m_compositionCursor = LengthOf(utf8, cursor, InputCodePage());
    if (m_composition.empty()) m_candidates.clear();
}

bool CLanguage::KeepComposition() {
    m_isComposed = false;
    if (m_composition.empty()) return false;
    const std::string composed = m_composition;
    SetComposition({}, 0);
    platform::CancelComposition();
    PutTyped(composed);
    return true;
}

bool CLanguage::OnImeMessage(const platform::Event& event) {
    switch (event.type) {
        case platform::Event::Type::Composition: SetComposition(event.text, event.cursor); return true;
        case platform::Event::Type::Candidates:
            m_candidates.clear();
            for (const std::string& candidate : event.candidates)
                m_candidates.push_back(TextFromUtf8(candidate));
            m_selectedCandidate = event.chosen;
            return true;
        case platform::Event::Type::Text: {
            std::string typed = event.text;
            std::erase_if(typed, [](char c) { return static_cast<unsigned char>(c) < ' '; });
            SetComposition({}, 0);
            Type(typed);
            return true;
        }
        // A click may lead to another entry, or act on the text; another program takes the input method away.
        case platform::Event::Type::MouseDown:
        case platform::Event::Type::Deactivate: return KeepComposition();
        default: return false;
    }
}

std::string CLanguage::GetCandidate(int index) const {
    return index >= 0 && index < GetCandidateCount() ? m_candidates[index] : std::string();
}

void CLanguage::DeleteBackwards() {
    if (m_anchor == m_caret) CaretPrevChar();
    DeleteSelection();
}

void CLanguage::OnKeyDown(int key) {
    const bool isShift = platform::IsKeyDown(platform::kKeyShift);
    m_hasRefused = m_isComposed = false;
    m_typedBytes = 0;
    if (key == platform::kKeyBackspace)
        DeleteBackwards();
    else if (isShift)
        OnShiftKey(key);
    else if (platform::IsKeyDown(platform::kKeyControl))
        OnControlKey(key);
    else
        OnPlainKey(key);
}

void CLanguage::OnShiftKey(int key) {
    switch (key) {
        case platform::kKeyEnd: m_caret = static_cast<int>(m_text.size()); break;
        case platform::kKeyHome: m_caret = 0; break;
        case platform::kKeyLeft: CaretPrevChar(); break;
        case platform::kKeyRight: CaretNextChar(); break;
        case platform::kKeyInsert: PasteFromClipboard(); break;
        case platform::kKeyDelete: CutToClipboard(); break;
        default: break;
    }
}

void CLanguage::OnControlKey(int key) {
    switch (key) {
        case 'C': CopyToClipboard(); break;
        case 'V': PasteFromClipboard(); break;
        case 'X': CutToClipboard(); break;
        default: break;
    }
}

void CLanguage::OnPlainKey(int key) {
    switch (key) {
        case platform::kKeyEnd: m_caret = static_cast<int>(m_text.size()); break;
        case platform::kKeyHome: m_caret = 0; break;
        case platform::kKeyLeft: CaretPrevChar(); break;
        case platform::kKeyRight: CaretNextChar(); break;
        case platform::kKeyDelete:
            if (m_anchor == m_caret) CaretNextChar();
            DeleteSelection();
            break;
        default: return;
    }
    m_anchor = m_caret;
}
