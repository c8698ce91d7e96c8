/*
 * Lets the player edit, select and scroll text in a box. `m_typed` holds the letters, the caret,
 * the selection and the unfinished composition. Typed input and editing keys change it first, then
 * `OnTextChanged` cleans the result and cuts it to the allowed length. For drawing and mouse hits,
 * `GetView` builds the text as it is shown, with mask characters and the composition, so positions
 * must be converted between view and text. Functions that move the caret finish with `ShowCaret`,
 * which restarts the blinking.
 */
#include "ui/controls/edit_ctrl.h"

#include <algorithm>
#include <utility>

#include "core/mbcs.h"
#include "platform/clock.h"
#include "platform/encoding.h"
#include "platform/window.h"
#include "render/mouse.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/typed_texts.h"
#include "ui/controls/control_look.h"
#include "ui/focus.h"
#include "ui/mouse.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::uint32_t kBlink = 500;  // The caret is visible and then hidden for this time, in milliseconds.
// Milliseconds per character while the player drags the selection beyond the edge.
constexpr std::uint32_t kDragStep = 50;
constexpr TextColor kHelpColor = Rgb(0xa0, 0xa0, 0xa0);
constexpr TextColor kSelectionBack = Rgb(0x31, 0x6a, 0xc5);
constexpr TextColor kSelectionText = kWhite;

}  // namespace

// --- Text

bool UIEditCtrl::HasFocus() const { return g_windowMgr.Focus().GetHolder() == this; }

std::string UIEditCtrl::GetText() const {
    // A masked text is returned as it is held, without charset codes. `HasRoomFor` makes the same
    // distinction, so that the limit applies to the text returned here.
    return m_maskChar != 0 ? GetLetters() : RestoreCharsetCodes(GetLetters(), CodePage());
}

void UIEditCtrl::SetText(std::string_view text) {
    // The composition belongs to the old text, so it is cancelled before the new one comes in.
    if (IsComposing()) platform::CancelComposition();
    int codePage = 0;
    std::string letters = RemoveCharsetCodes(text, codePage);
    // `m_typed` gets the code page found in the text before `TruncateToFit` divides the text into
    // letters by `CodePage()`.
    m_typed.Clear(codePage);
    const int end = TruncateToFit(letters, 0, static_cast<int>(letters.size()));
    m_typed.ReplaceText(std::move(letters), end);
    m_scrollX = 0;
    ShowCaret();
}

int UIEditCtrl::CountChars(std::string_view text, int end) const {
    int count = 0;
    // Steps by whole characters, not bytes: one ASCII letter and a two-byte letter, with `end` 3,
    // count as 2.
    for (std::size_t i = 0; i < static_cast<std::size_t>(end); i = NextChar(text, i, CodePage())) ++count;
    return count;
}

void UIEditCtrl::SelectAll() {
    m_typed.Select(0, GetTextLength());
    ShowCaret();
}

void UIEditCtrl::EnableAmountMode() {
    m_isAmount = true;
    // A shorter limit set earlier stays in force. `SetMaxLength` overwrites the limit, so a call
    // after this one replaces it.
    m_maxLength = std::min(m_maxLength, kMaxAmountLength);
}

void UIEditCtrl::SetMaxLength(int bytes, TextConversion conversion) {
    // The limit applies from the next change on. Text that is already in the box isn't cut here.
    m_maxLength = bytes;
    m_conversion = std::move(conversion);
}

bool UIEditCtrl::HasRoomFor(const std::string& letters) const {
    const std::string text = m_maskChar != 0 ? letters : RestoreCharsetCodes(letters, CodePage());
    // The limit is in bytes, measured after the conversion if there is one. Charset codes count,
    // too.
    return std::ssize(m_conversion ? m_conversion(text) : text) <= m_maxLength;
}

// Removes the last letters of the part between `start` and `end` until the whole text fits into the box.
// Returns the new end of this part.
int UIEditCtrl::TruncateToFit(std::string& letters, int start, int end) const {
    if (HasRoomFor(letters)) return end;
    // The text behind the part is kept whole. For "abXYcd" with `start` 2, `end` 4 and a limit of
    // 5 bytes, "abX" + "cd" fits and "abXY" + "cd" doesn't, so the result is "abXcd" and the new
    // end is 3.
    const std::string rest = letters.substr(end);
    int kept = start;
    while (kept < end) {
        int codePage = CodePage();
        const int next = static_cast<int>(FindNextLetter(letters, kept, codePage));
        if (!HasRoomFor(letters.substr(0, next) + rest)) break;
        kept = next;
    }
    letters.erase(kept, end - kept);
    return kept;
}

// Replaces line ends and tabs, which pasted texts may have, by blanks between the words. Removes other
// control characters.
void UIEditCtrl::ReplaceControlCharacters(std::string& text, int& caret) const {
    std::string plain;
    int plainCaret = 0;
    // Set while a removed line end or tab still waits to become a blank. Waiting avoids blanks at
    // the start and end and makes one of several: "a\t\nb" becomes "a b".
    bool isApart = false;
    for (int i = 0; i < static_cast<int>(text.size()); ++i) {
        if (i == caret) {
            plainCaret = static_cast<int>(plain.size());
            // A gap right before the caret is dropped, so a pasted line end doesn't put a blank
            // before the text that follows: "a\tb" with the caret at 2 becomes "ab" with the caret
            // at 1.
            isApart = false;
        }
        const char c = text[i];
        // Without the cast, bytes of multi-byte letters from 0x80 up would be negative where
        // `char` is signed, and would be lost as control characters.
        if (static_cast<unsigned char>(c) >= ' ' || (c == '\n' && KeepsLineEnds())) {
            if (isApart && c != ' ' && !plain.empty() && plain.back() != ' ') plain += ' ';
            plain += c;
            isApart = false;
        } else if (c == '\n' || c == '\t') {
            isApart = true;
        }
    }
    // The loop doesn't reach a caret behind the last letter, so that caret moves to the end of the
    // new text.
    caret = caret < static_cast<int>(text.size()) ? plainCaret : static_cast<int>(plain.size());
    text = std::move(plain);
}

void UIEditCtrl::OnTextChanged() {
    std::string text = GetLetters();
    int caret = m_typed.Caret();
    const int start = m_typed.GetTypedStart();
    m_isUntouched = false;
    if (m_isAmount) {
        // Folding can change the number of bytes. The part before the caret is folded on its own,
        // so that its new length gives the new caret.
        const std::string before = platform::FoldToAscii(text.substr(0, caret), CodePage());
        text = before + platform::FoldToAscii(text.substr(caret), CodePage());
        caret = static_cast<int>(before.size());
    }
    ReplaceControlCharacters(text, caret);
    // Just the letters between `start` and the caret are shortened; text behind the caret isn't
    // pushed out. Afterwards `end` is the old caret and `caret` the new one.
    const int end = std::exchange(caret, TruncateToFit(text, start, caret));
    // Something was typed, but none of it fits, so the whole step is undone. In a full box, one
    // letter typed at 2 gives `start` 2 and `end` 3, and the cut brings `caret` back to 2.
    if (caret == start && caret < end)
        m_typed.UndoTyping();
    else if (text != GetLetters())
        m_typed.ReplaceText(std::move(text), caret);
    ShowCaret();
}

bool UIEditCtrl::OnInput(const platform::Event& event) {
    const bool isTyped = ApplyInput(event, m_typed);
    if (isTyped) OnTextChanged();
    return isTyped;
}

void UIEditCtrl::OnEditingKey(int key) {
    ApplyEditingKey(key, m_typed);
    // Editing keys go through the same cleaning and length limit as typed letters.
    OnTextChanged();
}

// --- Focus and keys

void UIEditCtrl::OnSetFocus() {
    m_isUntouched = true;
    ShowCaret();
}

void UIEditCtrl::OnKillFocus() {
    // Ending the composition can add letters, which still have to pass the length limit.
    // `OnTextChanged` may also show the caret again, so the caret is hidden after it.
    if (EndComposition(m_typed)) OnTextChanged();
    m_typed.EndTyping();
    m_typed.MoveCaret(GetTextLength(), false);
    m_isCaretShown = false;
    m_scrollX = 0;
    Invalidate();
}

void UIEditCtrl::SetDisabled(bool disabled) {
    m_isDisabled = disabled;
    if (disabled) g_windowMgr.Focus().Release(this);
    Invalidate();
}

bool UIEditCtrl::UsesVisualOrder(const TextLine& line) const {
    // In text with right-to-left letters, the arrow keys follow the order on the screen. During a
    // composition or with Control held, the usual handling of the key applies.
    return line.HasRightToLeft() && !IsComposing() && !platform::IsKeyDown(platform::kKeyControl);
}

bool UIEditCtrl::OnKey(int key) {
    if (key != platform::kKeyLeft && key != platform::kKeyRight) return false;
    const View view = GetView();
    const TextLine line(view.text, CodePage());
    if (!UsesVisualOrder(line)) return false;
    // Where left-to-right and right-to-left text meet, one caret position can have two places on
    // the screen. `m_wantedCaretX` tells which one the caret is at, so that the step starts there.
    const int wantedX =
        line.StepAcrossLetter(line.GetCaretX(view.caret, m_wantedCaretX), key == platform::kKeyRight);
    MoveCaretTo(GetTextPosition(line.PositionAt(wantedX)), platform::IsKeyDown(platform::kKeyShift), wantedX);
    return true;
}

// --- Mouse

void UIEditCtrl::MoveCaretTo(int position, bool isSelecting, int wantedX) {
    m_typed.MoveCaret(position, isSelecting);
    ShowCaret();
    // Has to follow `ShowCaret`, which resets this value.
    m_wantedCaretX = wantedX;
}

void UIEditCtrl::OnLBtnDown(int x, int y) {
    if (!HasFocus()) return;
    // The flag is cleared by the first click in either mode. In an amount box that click selects
    // everything, so that a typed number replaces the old one.
    if (std::exchange(m_isUntouched, false) && m_isAmount) return SelectAll();
    // Turns a position in the box into one in the scrolled text: with a margin of 3 and a scroll
    // of 40, x 13 becomes 50.
    MoveCaretTo(GetPositionAt(x, y), platform::IsKeyDown(platform::kKeyShift), x - kMargin + m_scrollX);
    // With the capture, the selection can be dragged beyond the box. `OnMouseMove` also uses it to
    // tell a drag from a plain movement.
    g_windowMgr.Mouse().SetCapture(this);
}

void UIEditCtrl::OnMouseMove(int x, int y) {
    if (HasFocus() && g_windowMgr.Mouse().GetCapture() == this)
        MoveCaretTo(GetPositionAt(x, y), true, x - kMargin + m_scrollX);
}

void UIEditCtrl::OnLBtnUp(int, int) {
    if (g_windowMgr.Mouse().GetCapture() == this) g_windowMgr.Mouse().SetCapture(nullptr);
}

// Selects the word under the cursor. In a masked text, selects everything, because the player can't see the
// words.
void UIEditCtrl::OnLBtnDblClk(int x, int y) {
    if (!HasFocus()) return;
    // Ends the drag that the click began, or the next mouse movement would change the selected
    // word.
    OnLBtnUp(x, y);
    const std::string& text = GetLetters();
    const std::size_t position = GetPositionAt(x, y);
    // At position 0 there is nothing to search, and `position - 1` would wrap around. In "red
    // blue", a click at 5 finds the blank at 3 and no blank after it, so 4 to 8 is selected.
    const std::size_t before = position == 0 ? text.npos : text.find_last_of(" \n", position - 1);
    const std::size_t after = std::min(text.find_first_of(" \n", position), text.size());
    if (m_maskChar != 0)
        SelectAll();
    else
        m_typed.Select(before == text.npos ? 0 : static_cast<int>(before + 1), static_cast<int>(after));
    ShowCaret();
}

void UIEditCtrl::OnProcess() {
    const std::uint32_t now = timeGetTime();
    // Visible from 0 to 499 ms after the last action, hidden from 500 to 999, and so on. The
    // unsigned difference stays right when the clock wraps around.
    const bool isShown = HasFocus() && (now - m_caretTime) / kBlink % 2 == 0;
    if (isShown != m_isCaretShown) {
        m_isCaretShown = isShown;
        Invalidate();
    }
    if (m_typed.HasRejectedText()) ShowToolTip(*this, MsgStr(kTextPasswordCannotBeUsed));
    // Repeats the last mouse position during a drag, so that the text goes on scrolling while the
    // mouse rests beyond the edge.
    if (g_windowMgr.Mouse().GetCapture() != this || now - m_dragTime < kDragStep) return;
    m_dragTime = now;
    int x = 0, y = 0;
    GetGlobalCoor(x, y);
    OnMouseMove(g_mouse.X() - x, g_mouse.Y() - y);
}

void UIEditCtrl::ShowCaret() {
    m_caretTime = timeGetTime();
    m_isCaretShown = HasFocus();
    m_wantedCaretX.reset();
    Invalidate();
}

// --- The text as it is shown, and positions in it

int UIEditCtrl::GetViewPosition(int textPosition) const {
    // In a masked text each character is shown as one mask character. After an ASCII letter and a
    // two-byte letter, text position 3 is view position 2.
    return m_maskChar == 0 ? textPosition : CountChars(GetLetters(), textPosition);
}

int UIEditCtrl::GetTextPosition(int viewPosition) const {
    if (m_maskChar == 0) return viewPosition;
    const std::string& text = GetLetters();
    std::size_t position = 0;
    for (int i = 0; i < viewPosition; ++i) position = NextChar(text, position, CodePage());
    return static_cast<int>(position);
}

UIEditCtrl::View UIEditCtrl::GetView() const {
    View view;
    const auto masked = [this](const std::string& text) {
        return m_maskChar == 0 ? text
                               : std::string(CountChars(text, static_cast<int>(text.size())), m_maskChar);
    };
    view.text = masked(GetLetters());
    // Without the focus, the selection, composition and caret keep the defaults of `View`.
    if (!HasFocus()) return view;

    const auto [start, end] = m_typed.Selection();
    view.selectionStart = GetViewPosition(start);
    view.selectionEnd = GetViewPosition(end);
    view.compositionStart = GetViewPosition(m_typed.Caret());
    const std::string composition = masked(m_typed.Composition());
    // The composition is inserted at the caret in this copy, while the letters in `m_typed` stay
    // as they are until it is finished.
    view.text.insert(view.compositionStart, composition);
    view.compositionEnd = view.compositionStart + static_cast<int>(composition.size());
    const int cursor = m_typed.CompositionCursor();
    view.caret =
        view.compositionStart + (m_maskChar == 0 ? cursor : CountChars(m_typed.Composition(), cursor));
    return view;
}

int UIEditCtrl::GetPositionAt(int x, int) const {
    const TextLine line(GetView().text, CodePage());
    // While the player drags the selection beyond the left edge, the text scrolls by one letter at a time.
    const bool isBeyondEdge = x < 0 && m_scrollX > 0;
    return GetTextPosition(
        line.PositionAt(isBeyondEdge ? line.FindPreviousLetterEdge(m_scrollX) : x - kMargin + m_scrollX));
}

// --- Drawing

void UIEditCtrl::SetMaskChar(char mask) {
    m_maskChar = mask;
    // `m_typed` has to know about the mask, too, since it handles the input.
    m_typed.SetPassword(mask != 0);
    Invalidate();
}

void UIEditCtrl::SetHelpText(const std::string& text) {
    m_helpText = text;
    Invalidate();
}

void UIEditCtrl::SetBackColor(TextColor color) {
    m_backColor = color;
    Invalidate();
}

void UIEditCtrl::SetFrameColor(TextColor color) {
    m_frameColor = color;
    m_hasFrame = true;
    Invalidate();
}

void UIEditCtrl::SetTextColor(TextColor color) {
    m_textColor = color;
    Invalidate();
}

// A box lower than its text starts the text at 0 instead of above its upper edge.
int UIEditCtrl::GetTextTop() const { return std::max(0, (m_height - GetTextHeight("A")) / 2); }

void UIEditCtrl::DrawBackground() {
    FillBox(0, 0, m_width, m_height, m_backColor);
    if (m_hasFrame) DrawBox(0, 0, m_width, m_height, m_frameColor);
}

void UIEditCtrl::DrawLine(const View& view, int start, int end, int x, int y, bool hasCaret) {
    const std::string letters = view.text.substr(start, end - start);
    const TextLine line(letters, CodePage());
    // Scrolled text starts left of the margin and is clipped there, so that no letters run into
    // the margin.
    const int height = GetTextHeight("A"), left = x < kMargin ? kMargin : 0;
    DrawLetters(x, y, letters, CodePage(), m_textColor, left, m_width);
    // In text of mixed directions, one selection can cover several separate stretches. Each is
    // filled, and its letters are drawn again in the selection's colour, clipped to the stretch.
    for (const auto part : line.GetSegments(view.selectionStart - start, view.selectionEnd - start)) {
        const int from = std::max(x + part.left, left), to = x + part.right;
        FillBox(from, y - 1, to - from, height + 2, kSelectionBack);
        DrawLetters(x, y, letters, CodePage(), kSelectionText, from, to);
    }
    for (const auto part : line.GetSegments(view.compositionStart - start, view.compositionEnd - start)) {
        const int from = std::max(x + part.left, left);
        FillBox(from, y + height, x + part.right - from, 1, m_textColor);
    }
    if (hasCaret && m_isCaretShown)
        FillBox(x + line.GetCaretX(view.caret - start, m_wantedCaretX), y - 1, 1, height + 2, m_textColor);
}

// Scrolls so that the caret is visible. The text begins with a whole letter at the left edge, and there is no
// gap at the right edge while text is hidden on the left.
void UIEditCtrl::ScrollToCaret(const View& view) {
    const TextLine line(view.text, CodePage());
    // One pixel is kept free for the caret behind the last letter.
    const int room = m_width - 2 * kMargin - 1;
    const int caret = line.GetCaretX(view.caret, m_wantedCaretX);
    const auto [left, right] = line.GetRangeToShow(view.caret);
    // The smallest value wins: far enough left to show the caret's letter, no further right than
    // the present scroll, and without a gap at the right edge.
    m_scrollX =
        std::min({line.FindNextLetterEdge(std::max(left, caret - room)),
                  line.FindPreviousLetterEdge(m_scrollX + 1), line.FindNextLetterEdge(line.Width() - room)});
    // Then scrolls right if needed. With room for 93 pixels, letters 10 wide and the caret at the
    // end of 200, at least 107 is needed, so the next letter edge gives 110.
    m_scrollX = std::max(m_scrollX, line.FindNextLetterEdge(std::min(right, caret + room) - room));
}

void UIEditCtrl::OnDraw() {
    DrawBackground();
    const View view = GetView();
    // Has to come before `DrawLine`, whose x position depends on `m_scrollX`.
    ScrollToCaret(view);
    const int y = GetTextTop();
    // The view includes the composition, so the help text disappears with the first composed
    // letter.
    if (view.text.empty()) DrawStringInWidth(kMargin, y, m_width - 2 * kMargin, m_helpText, kHelpColor);
    DrawLine(view, 0, static_cast<int>(view.text.size()), kMargin - m_scrollX, y, true);
}

// --- UIBitmapEditCtrl

void UIBitmapEditCtrl::SetBitmap(const std::string& name) {
    m_bitmapName = name;
    FitToBitmap(*this, name);
}

void UIBitmapEditCtrl::DrawBackground() {
    // Replaces just the background; text, selection and caret are still drawn by the base class.
    // Without the bitmap, the plain background is used.
    if (const CBitmapRes* bitmap = GetUIBitmap(m_bitmapName))
        DrawBitmap(0, 0, bitmap);
    else
        UIEditCtrl::DrawBackground();
}
