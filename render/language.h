// The text that is being typed, and the rules of the service's language.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace platform {
struct Event;
}

// Holds the text of the edit box that has the focus, with its caret, its selection and what the input method
// is composing. Positions count bytes.
class CLanguage {
public:
    CLanguage();
    virtual ~CLanguage() = default;
    CLanguage(const CLanguage&) = delete;
    CLanguage& operator=(const CLanguage&) = delete;

    const std::string& GetText() const { return m_text; }
    std::string GetTextWithComposition() const;  // the composition stands at the caret
    const std::string& GetComposition() const { return m_composition; }
    int GetCompositionCursor() const {
        return m_compositionCursor;
    }  // bytes from the start of the composition

    struct Selection {
        int start, end;
    };
    int GetCaret() const { return m_caret; }
    int GetAnchor() const { return m_anchor; }          // the selection lies between anchor and caret
    Selection GetSelectionRange() const;                // start <= end
    void SetSelection(int anchor, int caret);           // clamped to the text
    void SetPasswordMode(bool on) { m_password = on; }  // the clipboard then gets "*"

    int InsertText(std::string_view text);  // in place of the selection; gives the caret
    void DeleteSelection();
    void ClearInput();  // ends a composition and empties everything
    void CaretNextChar();
    void CaretPrevChar();
    void MoveCaretRight(int bytes);  // the anchor follows unless Shift is down
    void MoveCaretLeft(int bytes);

    void CopyToClipboard() const;
    void CutToClipboard();
    void PasteFromClipboard();

    // The shell passes each event here first; true for what the input method does (Composition, Candidates)
    // and for typed text (Text). Keys go to `OnKeyDown`.
    bool OnImeMessage(const platform::Event& event);
    void OnChar(unsigned char character);  // Backspace deletes, other control characters do nothing
    void OnKeyDown(int key);               // Backspace, Delete, arrows, Home, End, clipboard keys

    // The input method's list; `kCandidatePage` of them are shown at a time.
    static constexpr int kCandidatePage = 9;
    int GetCandidateCount() const { return static_cast<int>(m_candidates.size()); }
    int GetSelectedCandidate() const { return m_selectedCandidate; }
    std::string GetCandidate(int index) const;  // empty outside the list

    virtual std::string GetReading() const { return {}; }  // the phonetic signs typed so far
    virtual int GetReadingLength() const { return 0; }
    virtual void OnPhoneticKey(int /*key*/) {}
    int CharNext(int position) const;  // where the next character of the text begins

    // A data file in the folder of the player's language, where there is one; else the name itself.
    std::string GetLocalizedPath(const std::string& name) const;
    // "|" and the character set, or nothing where such codes are off. Typed text is sent with the input's.
    enum CharsetOf { kInput = 0, kUser = 1 };
    std::string GetCharsetCode(CharsetOf which) const;
    int GetUserLanguage() const { return m_userLanguage; }

protected:
    virtual void OnEndComposition() {}
    virtual void AfterComposition() {}

private:
    int InputCodePage() const;
    void SetComposition(const std::string& utf8, int cursor);

    std::string m_text;
    int m_caret = 0, m_anchor = 0;
    std::string m_composition;
    int m_compositionCursor = 0;
    std::vector<std::string> m_candidates;  // UTF-8
    int m_selectedCandidate = 0;
    bool m_password = false;
    int m_userLanguage;
    std::string m_languageFolder;
};

extern CLanguage* g_language;  // null until `ChooseLanguage`
extern int g_langType;         // chooses the usual font

// Sets `g_language`, `g_langType`, `g_codePage` and `g_useCharsetCode` from the service and server type.
void ChooseLanguage();

// The picture of that name ("유저인터페이스\...") from the selected skin, the language's folder or the usual
// one, whichever has it first.
std::string GetUIResPath(const std::string& name);
// The windows' floor tells the selected skin's folder ("" when none is to be used).
using SkinFolder = std::string (*)();
void SetSkinFolder(SkinFolder skinFolder);
