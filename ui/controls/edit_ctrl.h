// The text boxes in which the player types.
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "ui/controls/text_line.h"
#include "ui/controls/typed_text.h"
#include "ui/window.h"

class UIScrollBar;

class UIEditCtrl : public UIWindow {
public:
    // Sets the maximum length of the text in bytes. Letters that don't fit are ignored. Some texts are
    // converted before they are used, for example by `AddCharsetCode`. Then pass that function as
    // `conversion`, so that the length of the converted text counts.
    using TextConversion = std::function<std::string(const std::string& text)>;
    void SetMaxLength(int bytes, TextConversion conversion = {});
    // Prepares the box for an amount. The click that focuses the box selects its text, and full-width digits
    // are converted to normal ones.
    void EnableAmountMode();
    void SetMaskChar(char mask);                // Shown in place of each character. 0 shows the text itself.
    void SetHelpText(const std::string& text);  // Shown while the box is empty.
    void SetBackColor(TextColor color);         // `kTransparentFill` makes the background transparent.
    void SetFrameColor(TextColor color);
    void SetTextColor(TextColor color);
    void SetDisabled(bool disabled);  // A disabled box shows its text, but can't be focused.

    // Returns the text as the game stores and sends it. If the letters aren't in the game's usual code page
    // (`g_codePage`), the text contains a code that names their character set (see
    // render/texts/text_encoding.h).
    std::string GetText() const;
    // Returns the typed letters without a code for their character set.
    const std::string& GetLetters() const { return m_typed.Letters(); }
    int GetTextLength() const { return m_typed.Length(); }
    void SetText(std::string_view text);  // Truncates the text after the last whole character that fits.
    void SelectAll();                     // The selection is only visible while the box has the focus.
    bool HasFocus() const;
    bool IsComposing() const { return !m_typed.Composition().empty(); }

    // Handles typed text and events of the input method. Call this while the box has the focus. Returns true
    // if the text may have changed.
    bool OnInput(const platform::Event& event);
    void OnEditingKey(int key);
    // Handles keys that this kind of box treats in its own way, such as the arrow keys. Returns true if the
    // key was used.
    virtual bool OnKey(int key);

    bool CanGetFocus() const override { return !m_isDisabled; }
    void OnDraw() override;
    // Lets the caret blink, and scrolls while the player drags the selection beyond the edge.
    void OnProcess() override;
    void OnSetFocus() override;
    void OnKillFocus() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnWheel(int) override {}

protected:
    virtual void OnTextChanged();  // Truncates the text to what fits into the box, and redraws it.
    int CodePage() const { return m_typed.CodePage(); }
    int CountChars(std::string_view text, int end) const;

    // The text as it is shown: masked if necessary, and with the uncommitted text of the input method.
    // Positions are byte offsets in this text.
    struct View {
        std::string text;
        int caret = 0;
        int selectionStart = 0, selectionEnd = 0;
        int compositionStart = 0, compositionEnd = 0;
    };
    View GetView() const;
    // These convert between byte offsets in the typed text and in the view. The offsets differ if the text is
    // masked. Uncommitted text of the input method isn't taken into account, so the result is wrong for
    // positions behind it.
    int GetViewPosition(int textPosition) const;
    int GetTextPosition(int viewPosition) const;

    virtual bool KeepsLineEnds() const { return false; }
    virtual void DrawBackground();
    static constexpr int kMargin = 3;  // Left and right of the text, in pixels.

    virtual int GetPositionAt(int x, int y) const;  // Returns the byte offset of the letter at this pixel.
    // Draws a part of the view with its selection, the uncommitted text and the caret. (x, y) is the upper
    // left corner.
    void DrawLine(const View& view, int start, int end, int x, int y, bool hasCaret);
    int GetTextTop() const;
    void MoveCaretTo(int position, bool isSelecting, int wantedX);
    void ShowCaret();  // Shows the caret and restarts its blinking.
    // Returns whether the arrow keys move the caret to the neighbouring letter on the screen, and not to the
    // next one in the text. This is so in lines with letters that are written from right to left.
    bool UsesVisualOrder(const TextLine& line) const;

    TypedText m_typed;
    std::string m_helpText;
    int m_maxLength = 255;
    char m_maskChar = 0;
    TextColor m_backColor = kWhite, m_textColor = kBlack;
    TextColor m_frameColor = kBlack;
    bool m_hasFrame = false;
    bool m_isDisabled = false;
    bool m_isCaretShown = false;
    // Where the player has put the caret, in pixels from the left edge of the line. This matters where the
    // writing direction changes. For example, the end of an English word and the start of the Arabic word
    // behind it are the same position in the text, but two places on the screen. The caret is drawn at the
    // place that is nearer to this value.
    std::optional<int> m_wantedCaretX;

private:
    void ReplaceControlCharacters(std::string& text, int& caret) const;
    bool HasRoomFor(const std::string& letters) const;
    int TruncateToFit(std::string& letters, int start, int end) const;
    void ScrollToCaret(const View& view);

    TextConversion m_conversion;
    bool m_isAmount = false;
    bool m_isUntouched = false;  // Whether the player hasn't clicked or typed since the box got the focus.
    int m_scrollX = 0;           // How many pixels of the text are hidden beyond the left edge.
    std::uint32_t m_caretTime = 0, m_dragTime = 0;  // In milliseconds.
};

// A text box with several lines. Long lines are wrapped, and Enter inserts a line feed.
class UIEditCtrl3 : public UIEditCtrl {
public:
    static constexpr int kLineHeight = 16;

    void Resize(int width, int height) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    bool OnKey(int key) override;
    void OnMouseMove(int x, int y) override;
    void OnWheel(int delta) override;
    int OnScroll(const UIScroll& scroll) override;

protected:
    void OnTextChanged() override;
    bool KeepsLineEnds() const override { return true; }
    int GetPositionAt(int x, int y) const override;

private:
    struct Line {
        int start, end;  // Byte offsets in `View::text`, without the line end.
    };
    std::vector<Line> SplitLines(const std::string& text) const;
    static int FindLine(const std::vector<Line>& lines, int position);
    TextLine LayOut(const std::string& text, const Line& line) const;
    int GetPositionInLine(const std::string& text, const std::vector<Line>& lines, int line, int x) const;
    // Pass these to `MoveCaretToLine` as `x` to move the caret to the start or the end of the line.
    static constexpr int kLineStart = -1, kLineEnd = 1 << 20;
    // Moves the caret to the letter nearest to `x`, a distance from the left edge of the line in pixels.
    // While Shift is held, the selection is extended up to there.
    void MoveCaretToLine(int line, int x);
    bool MoveCaretVisually(bool toRight);
    void ScrollToCaret();
    int GetVisibleLines() const { return m_height / kLineHeight; }
    int ScrollBy(int lines);  // Returns by how many lines the text was really scrolled.
    void UpdateScrollBar(const std::vector<Line>& lines);

    UIScrollBar* m_scrollBar = nullptr;
    int m_firstLine = 0;
};

// A text box that is drawn over a bitmap and has its size.
class UIBitmapEditCtrl : public UIEditCtrl {
public:
    void SetBitmap(const std::string& name);

protected:
    void DrawBackground() override;

private:
    std::string m_bitmapName;
};

// A text box that calls `OnCommand` of its parent when the player presses Enter in it, and when it loses the
// focus.
class UIEditCtrlVarId : public UIEditCtrl {
public:
    bool OnKey(int key) override;
    void OnKillFocus() override;
};

// A text box above a list. The mouse wheel scrolls the list.
class UIEditCtrlWheel : public UIEditCtrl {
public:
    void OnWheel(int delta) override { UIWindow::OnWheel(delta); }
};

// The text box of a chat window. The up and down keys bring back earlier lines.
class UIChatEditCtrl : public UIEditCtrl {
public:
    static constexpr std::size_t kHistoryLines = 30;

    void AddHistory();  // Saves the line in the history and clears the text box.
    bool OnKey(int key) override;

private:
    std::deque<std::string> m_history;  // From the oldest line to the newest.
    int m_historyIndex = -1;            // The line of the history that is shown, or -1.
};

// The text box for the name of the player to whom chat lines are whispered. The up and down keys go through
// the names that were used before.
class UIWhisperEditCtrl : public UIEditCtrl {
public:
    const std::vector<std::string>& GetNames() const { return m_names; }
    // Returns the index of the chosen name. If none is chosen, returns the number of names.
    int GetNameIndex() const;
    void SelectName(const std::string& name);  // An empty name means that nobody is chosen.
    void AddName(const std::string& name);     // Does nothing if the list already has the name.
    bool OnKey(int key) override;

private:
    std::vector<std::string> m_names;
    std::string m_chosen;
};
