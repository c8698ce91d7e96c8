#include "ui/controls/edit_ctrl.h"

#include <algorithm>
#include <utility>

#include "core/mbcs.h"
#include "core/service.h"
#include "platform/clock.h"
#include "platform/encoding.h"
#include "platform/window.h"
#include "render/mouse.h"
#include "render/texts/letters.h"
#include "render/texts/msg_strings.h"
#include "session/chat/typed_texts.h"
#include "ui/controls/control_look.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::uint32_t kBlink = 500;    // milliseconds that the caret is shown, and hidden
constexpr std::uint32_t kDragStep = 50;  // milliseconds between characters that a drag beyond the edge takes
constexpr std::uint32_t kHelpColor = 0xa0a0a0;
constexpr std::uint32_t kSelectionBack = Rgb(0x31, 0x6a, 0xc5);
constexpr std::uint32_t kSelectionText = 0xffffff;

}  // namespace

// --- The text

bool UIEditCtrl::HasFocus() const { return g_windowMgr.GetFocusEdit() == this; }

std::string UIEditCtrl::GetText() const {
    return m_maskChar != 0 ? GetLetters() : TextOf(GetLetters(), CodePage());
}

void UIEditCtrl::SetText(std::string_view text) {
    if (IsComposing()) platform::CancelComposition();
    int codePage = 0;
    std::string letters = LettersOf(text, codePage);
    m_typed.Clear(codePage);
    const int end = CutToRoom(letters, 0, static_cast<int>(letters.size()));
    m_typed.Put(std::move(letters), end);
    m_firstShown = 0;
    ShowCaret();
}

int UIEditCtrl::CountChars(std::string_view text, int end) const {
    int count = 0;
    for (std::size_t i = 0; i < static_cast<std::size_t>(end); i = NextChar(text, i, CodePage())) ++count;
    return count;
}

void UIEditCtrl::SelectAll() {
    m_typed.Select(0, GetTextLength());
    ShowCaret();
}

void UIEditCtrl::TakeAmount() {
    m_isAmount = true;
    m_maxLength = std::min(m_maxLength, kAmountLength);
}

void UIEditCtrl::SetMaxLength(int bytes, Becomes becomes) {
    m_maxLength = bytes;
    m_becomes = std::move(becomes);
}

bool UIEditCtrl::HasRoomFor(const std::string& letters) const {
    const std::string text = m_maskChar != 0 ? letters : TextOf(letters, CodePage());
    return std::ssize(m_becomes ? m_becomes(text) : text) <= m_maxLength;
}

// Of a part of the text, leaves the first letters that find room beside the rest; gives its new end.
int UIEditCtrl::CutToRoom(std::string& letters, int start, int end) const {
    if (HasRoomFor(letters)) return end;
    const std::string rest = letters.substr(end);
    int kept = start;
    while (kept < end) {
        int codePage = CodePage();
        const int next = static_cast<int>(NextLetter(letters, static_cast<std::size_t>(kept), codePage));
        if (!HasRoomFor(letters.substr(0, next) + rest)) break;
        kept = next;
    }
    letters.erase(kept, end - kept);
    return kept;
}

// Line ends and tabs, as pasted texts have them, become the blanks between their words; other control
// characters go.
void UIEditCtrl::MakePlain(std::string& text, int& caret) const {
    std::string plain;
    int plainCaret = 0;
    bool isApart = false;
    for (int i = 0; i < static_cast<int>(text.size()); ++i) {
        if (i == caret) {
            plainCaret = static_cast<int>(plain.size());
            isApart = false;
        }
        const char c = text[i];
        if (static_cast<unsigned char>(c) >= ' ' || (c == '\n' && KeepsLineEnds())) {
            if (isApart && c != ' ' && !plain.empty() && plain.back() != ' ') plain += ' ';
            plain += c;
            isApart = false;
        } else if (c == '\n' || c == '\t') {
            isApart = true;
        }
    }
    caret = caret < static_cast<int>(text.size()) ? plainCaret : static_cast<int>(plain.size());
    text = std::move(plain);
}

void UIEditCtrl::OnTextChanged() {
    std::string text = GetLetters();
    int caret = m_typed.Caret();
    const int start = m_typed.TypedStart();
    m_isUntouched = false;
    if (m_isAmount) {
        const std::string before = platform::NarrowSigns(text.substr(0, caret), CodePage());
        text = before + platform::NarrowSigns(text.substr(caret), CodePage());
        caret = static_cast<int>(before.size());
    }
    MakePlain(text, caret);
    const int end = std::exchange(caret, CutToRoom(text, start, caret));
    if (caret == start && caret < end)
        m_typed.TakeBack();
    else if (text != GetLetters())
        m_typed.Put(std::move(text), caret);
    ShowCaret();
}

bool UIEditCtrl::OnInput(const platform::Event& event) {
    const bool isTyped = TakeInput(event, m_typed);
    if (isTyped) OnTextChanged();
    return isTyped;
}

void UIEditCtrl::OnTypedKey(int key) {
    TakeKey(key, m_typed);
    OnTextChanged();
}

// --- The focus

void UIEditCtrl::OnSetFocus() {
    m_isUntouched = true;
    ShowCaret();
}

void UIEditCtrl::OnKillFocus() {
    if (EndComposition(m_typed)) OnTextChanged();
    m_typed.EndTyping();
    m_typed.MoveCaret(GetTextLength(), false);
    m_isCaretShown = false;
    m_firstShown = 0;
    Invalidate();
}

void UIEditCtrl::SetDisabled(bool disabled) {
    m_isDisabled = disabled;
    if (disabled) g_windowMgr.GiveBackFocus(this);
    Invalidate();
}

bool UIEditCtrl::OnKey(int) { return false; }

// --- The mouse

void UIEditCtrl::MoveCaretTo(int position, bool isSelecting) {
    m_typed.MoveCaret(position, isSelecting);
    ShowCaret();
}

void UIEditCtrl::OnLBtnDown(int x, int y) {
    if (!HasFocus()) return;
    if (std::exchange(m_isUntouched, false) && m_isAmount) return SelectAll();
    MoveCaretTo(GetPositionAt(x, y), platform::IsKeyDown(platform::kKeyShift));
    g_windowMgr.SetCapture(this);
}

void UIEditCtrl::OnMouseMove(int x, int y) {
    if (HasFocus() && g_windowMgr.GetCapture() == this) MoveCaretTo(GetPositionAt(x, y), true);
}

void UIEditCtrl::OnLBtnUp(int, int) {
    if (g_windowMgr.GetCapture() == this) g_windowMgr.ReleaseCapture();
}

// Takes the word under the cursor; of a masked text, whose words nobody sees, all.
void UIEditCtrl::OnLBtnDblClk(int x, int y) {
    if (!HasFocus()) return;
    OnLBtnUp(x, y);
    const std::string& text = GetLetters();
    const std::size_t position = GetPositionAt(x, y);
    const std::size_t before = position == 0 ? text.npos : text.find_last_of(" \n", position - 1);
    const std::size_t after = std::min(text.find_first_of(" \n", position), text.size());
    if (m_maskChar != 0)
        SelectAll();
    else
        m_typed.Select(before == text.npos ? 0 : static_cast<int>(before + 1), static_cast<int>(after));
    Invalidate();
}

void UIEditCtrl::OnProcess() {
    const std::uint32_t now = timeGetTime();
    const bool isShown = HasFocus() && (now - m_caretTime) / kBlink % 2 == 0;
    if (isShown != m_isCaretShown) {
        m_isCaretShown = isShown;
        Invalidate();
    }
    if (m_typed.HasRefused()) ShowToolTip(*this, MsgStr(kTextPasswordCannotBeUsed));
    if (g_windowMgr.GetCapture() != this || now - m_dragTime < kDragStep) return;
    m_dragTime = now;
    int x = 0, y = 0;
    GetGlobalCoor(x, y);
    OnMouseMove(g_mouse.X() - x, g_mouse.Y() - y);
}

void UIEditCtrl::ShowCaret() {
    m_caretTime = timeGetTime();
    m_isCaretShown = HasFocus();
    Invalidate();
}

// --- From the text to what is seen

int UIEditCtrl::GetViewPosition(int textPosition) const {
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
    if (!HasFocus()) return view;

    const auto [start, end] = m_typed.Selection();
    view.selectionStart = GetViewPosition(start);
    view.selectionEnd = GetViewPosition(end);
    view.compositionStart = GetViewPosition(m_typed.Caret());
    const std::string composition = masked(m_typed.Composition());
    view.text.insert(view.compositionStart, composition);
    view.compositionEnd = view.compositionStart + static_cast<int>(composition.size());
    const int cursor = m_typed.CompositionCursor();
    view.caret =
        view.compositionStart + (m_maskChar == 0 ? cursor : CountChars(m_typed.Composition(), cursor));
    return view;
}

int UIEditCtrl::GetWidthOf(std::string_view text) const {
    return text.empty() ? 0 : GetTextWidth(ShownLetters(text, CodePage()));
}

int UIEditCtrl::FindByteAt(std::string_view text, int x) const {
    std::size_t position = 0;
    for (int left = 0; position < text.size();) {
        const std::size_t next = m_maskChar != 0 ? position + 1 : NextChar(text, position, CodePage());
        const int right = GetWidthOf(text.substr(0, next));
        if (x < (left + right) / 2) break;
        left = right;
        position = next;
    }
    return static_cast<int>(position);
}

// Editing may have shortened the text since it was drawn, or put another character's second byte there.
int UIEditCtrl::GetFirstShown(const View& view) const {
    const int length = static_cast<int>(view.text.size());
    return m_firstShown >= length ? length
                                  : static_cast<int>(PrevChar(view.text, m_firstShown + 1, CodePage()));
}

int UIEditCtrl::GetPositionAt(int x, int) const {
    const View view = GetView();
    const int first = GetFirstShown(view);
    const int position = first + FindByteAt(std::string_view(view.text).substr(first), x - kMargin);
    if (x >= 0 || first == 0) return GetTextPosition(position);
    return GetTextPosition(static_cast<int>(PrevChar(view.text, first, CodePage())));
}

// --- Its look

void UIEditCtrl::SetMaskChar(char mask) {
    m_maskChar = mask;
    m_typed.SetPassword(mask != 0);
    Invalidate();
}

void UIEditCtrl::SetHelpText(const std::string& text) {
    m_helpText = text;
    Invalidate();
}

void UIEditCtrl::SetBackColor(int red, int green, int blue) {
    m_backColor = Rgb(red, green, blue);
    Invalidate();
}

void UIEditCtrl::SetFrameColor(int red, int green, int blue) {
    m_frameColor = Rgb(red, green, blue);
    m_hasFrame = true;
    Invalidate();
}

void UIEditCtrl::SetTextColor(int red, int green, int blue) {
    m_textColor = Rgb(red, green, blue);
    Invalidate();
}

int UIEditCtrl::GetTextTop() const { return std::max(0, (m_height - GetTextHeight("A")) / 2); }

void UIEditCtrl::DrawBack() {
    FillBox(0, 0, m_width, m_height, m_backColor);
    if (m_hasFrame) DrawBox(0, 0, m_width, m_height, m_frameColor);
}

void UIEditCtrl::DrawPart(const View& view, int start, int end, int x, int y) {
    const std::string part = view.text.substr(start, end - start);
    if (!part.empty()) DrawString(x, y, ShownLetters(part, CodePage()), 0, 12, m_textColor);
    const auto widthTo = [&](int position) { return GetWidthOf(part.substr(0, position - start)); };

    const int from = std::max(view.selectionStart, start), to = std::min(view.selectionEnd, end);
    const int height = GetTextHeight("A");
    if (from < to) {
        FillBox(x + widthTo(from), y - 1, widthTo(to) - widthTo(from), height + 2, kSelectionBack);
        DrawString(x + widthTo(from), y, ShownLetters(view.text.substr(from, to - from), CodePage()), 0, 12,
                   kSelectionText);
    }
    const int composed = std::max(view.compositionStart, start),
              composedEnd = std::min(view.compositionEnd, end);
    if (composed < composedEnd)
        FillBox(x + widthTo(composed), y + height, widthTo(composedEnd) - widthTo(composed), 1, m_textColor);
}

void UIEditCtrl::DrawCaret(const View& view, int lineStart, int x, int y) {
    if (!m_isCaretShown) return;
    const int right = GetWidthOf(std::string_view(view.text).substr(lineStart, view.caret - lineStart));
    FillBox(x + right, y - 1, 1, GetTextHeight("A") + 2, m_textColor);
}

void UIEditCtrl::ScrollToCaret(const View& view) {
    const std::string_view text = view.text;
    const int room = m_width - 2 * kMargin - 1;
    const auto next = [&](int i) { return static_cast<int>(NextChar(text, i, CodePage())); };
    const auto previous = [&](int i) { return static_cast<int>(PrevChar(text, i, CodePage())); };
    m_firstShown = std::min(view.caret, GetFirstShown(view));
    while (m_firstShown < view.caret &&
           GetWidthOf(text.substr(m_firstShown, view.caret - m_firstShown)) > room)
        m_firstShown = next(m_firstShown);
    // No empty room at the right while there is text beyond the left edge.
    while (m_firstShown > 0 && GetWidthOf(text.substr(previous(m_firstShown))) <= room)
        m_firstShown = previous(m_firstShown);
}

void UIEditCtrl::OnDraw() {
    DrawBack();
    const View view = GetView();
    ScrollToCaret(view);
    const int y = GetTextTop();
    if (view.text.empty()) DrawStringIn(kMargin, y, m_width - 2 * kMargin, m_helpText, kHelpColor);
    DrawPart(view, m_firstShown, static_cast<int>(view.text.size()), kMargin, y);
    DrawCaret(view, m_firstShown, kMargin, y);
}

// --- Over a picture

void UIBitmapEditCtrl::SetBitmap(const std::string& name) {
    m_bitmapName = name;
    FitToPicture(*this, name);
}

void UIBitmapEditCtrl::DrawBack() {
    if (const CBitmapRes* bitmap = GetUIBitmap(m_bitmapName))
        DrawBitmap(0, 0, bitmap);
    else
        UIEditCtrl::DrawBack();
}
