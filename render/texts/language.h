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
    enum UserLanguage { kGerman = 7, kEnglish = 9, kItalian = 16, kPortuguese = 22, kTurkish = 31 };

    CLanguage();
    CLanguage(const CLanguage&) = delete;
    CLanguage& operator=(const CLanguage&) = delete;

    const std::string& GetText() const { return m_text; }
    std::string GetTextWithComposition() const;  // the composition stands at the caret
    const std::string& GetComposition() const { return m_composition; }
    int GetCompositionCursor() const { return m_compositionCursor; }  // bytes from the composition's start

    struct Selection {
        int start, end;
    };
    int GetCaret() const { return m_caret; }
    int GetAnchor() const { return m_anchor; }          // the selection lies between anchor and caret
    Selection GetSelectionRange() const;                // start <= end
    void SetSelection(int anchor, int caret);           // clamped to the text
    void SetPasswordMode(bool on) { m_password = on; }  // the clipboard then gets "*"

    int InsertText(std::string_view text);  // in place of the selection; gives the caret
    // As the player types or pastes it. What of it finds no room may go again, up to the caret, or be taken
    // back whole: then the text stands as it was, with its selection.
    void Type(const std::string& utf8);
    int GetTypedStart() const { return m_caret - m_typedBytes; }
    void TakeBack();
    void DeleteSelection();
    void ClearInput();  // ends a composition and empties everything
    // What is composed becomes text as it is seen. False: nothing is composed.
    bool KeepComposition();
    void CaretNextChar();
    void CaretPrevChar();
    void MoveCaretRight(int bytes);  // the anchor follows unless Shift is down
    void MoveCaretLeft(int bytes);

    void CopyToClipboard() const;
    void CutToClipboard();
    void PasteFromClipboard();
    bool HasRefused() const { return m_hasRefused; }  // what the player typed or pasted last

    // The shell passes each event here first. True when it is, or ends, what the player types.
    bool OnImeMessage(const platform::Event& event);
    void OnKeyDown(int key);  // Backspace, Delete, arrows, Home, End and the clipboard's keys

    // The input method's list; `kCandidatePage` of them are shown at a time.
    static constexpr int kCandidatePage = 9;
    int GetCandidateCount() const { return static_cast<int>(m_candidates.size()); }
    int GetSelectedCandidate() const { return m_selectedCandidate; }
    std::string GetCandidate(int index) const;  // empty outside the list

    int CharNext(int position) const;  // where the text's next character begins

    // For what is loaded from now on; empty: the folder of the player's own language.
    void SetLanguageFolder(const std::string& folder);
    // A data file in the folder of the player's language, where there is one; else the name itself.
    std::string GetLocalizedPath(const std::string& name) const;
    int GetUserLanguage() const { return m_userLanguage; }

    // Of the text: the service's own, as long as it has all that is typed; else, where texts come in several
    // sets, another.
    int InputCodePage() const;
    void SetInputCodePage(int codePage) { m_codePage = codePage; }  // for the text that is put in next

private:
    struct State {
        std::string text;
        int caret = 0, anchor = 0, codePage = 0;
    };
    void Remember() { m_before = {m_text, m_caret, m_anchor, m_codePage}; }
    bool Refuses(const std::string& utf8);
    void PutTyped(const std::string& text);
    void DeleteBackwards();
    void TakeSetFor(const std::string& utf8);
    void SetComposition(const std::string& composed, int cursor);
    void OnShiftKey(int key);
    void OnControlKey(int key);
    void OnPlainKey(int key);

    std::string m_text;
    int m_caret = 0, m_anchor = 0;
    State m_before;             // what was typed last, or is being composed
    int m_typedBytes = 0;       // before the caret
    bool m_isComposed = false;  // the text that comes next; some input methods end the composition before it
    std::string m_composition;
    int m_compositionCursor = 0;
    std::vector<std::string> m_candidates;
    int m_selectedCandidate = 0;
    bool m_password = false;
    bool m_hasRefused = false;
    int m_codePage;
    int m_userLanguage = kEnglish;
    std::string m_languageFolder, m_userLanguageFolder;
};

extern CLanguage* g_language;  // null until `ChooseLanguage`
extern int g_langType;         // chooses the usual font

// Sets `g_language`, `g_langType`, `g_codePage` and `g_useCharsetCode` from the service and server type, and
// gives text tables the files of the player's language.
void ChooseLanguage();

// The picture of that name ("유저인터페이스\...") from the selected skin, the language's folder or the usual
// one, whichever has it first.
std::string GetUIResPath(const std::string& name);
void ForgetUIResPaths();  // after the language or the files changed
// The windows' floor tells the selected skin's folder, with its last "\"; empty when none is to be used. It
// is told of each picture there that can't be used, in whose place the usual one is shown.
using SkinFolder = std::string (*)();
using SkinFault = void (*)(const std::string& picture);
void SetSkinFolder(SkinFolder skinFolder, SkinFault skinFault = nullptr);
