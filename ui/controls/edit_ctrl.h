// Where the player types.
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
    // Of the text, or of what becomes of it where it goes (`WithCharset`). What finds no room isn't taken.
    using Becomes = std::function<std::string(const std::string& text)>;
    void SetMaxLength(int bytes, Becomes becomes = {});
    // For an amount: the click that leads here selects what stands there, and wide digits become plain ones.
    void TakeAmount();
    void SetMaskChar(char mask);                // shown for each character; 0 shows the text
    void SetHelpText(const std::string& text);  // shown while the box is empty
    void SetBackColor(TextColor color);         // `kTransparentFill` too
    void SetFrameColor(TextColor color);
    void SetTextColor(TextColor color);
    void SetDisabled(bool disabled);  // shows its text only

    // Where the letters are of another character set than the service's, its code is in the text.
    std::string GetText() const;
    const std::string& GetLetters() const { return m_typed.Letters(); }  // as they are edited, without codes
    int GetTextLength() const { return m_typed.Length(); }
    void SetText(std::string_view text);  // cut to the maximum length, characters whole
    void SelectAll();                     // is seen as soon as it has the focus
    bool HasFocus() const;
    bool IsComposing() const { return !m_typed.Composition().empty(); }

    // What the player types while it has the focus. True when an event is, or ends, something that he types.
    bool OnInput(const platform::Event& event);
    void OnTypedKey(int key);
    // A key that moves the caret or does something in this kind of box. True: it is used up.
    virtual bool OnKey(int key);

    bool CanGetFocus() const override { return !m_isDisabled; }
    void OnDraw() override;
    void OnProcess() override;  // the caret blinks
    void OnSetFocus() override;
    void OnKillFocus() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnWheel(int) override {}

protected:
    virtual void OnTextChanged();  // the text is cut to what the box takes, and drawn anew
    int CodePage() const { return m_typed.CodePage(); }
    int CountChars(std::string_view text, int end) const;

    // What is to be seen, with the composition in it, and masked. Positions are bytes of this text.
    struct View {
        std::string text;
        int caret = 0;
        int selectionStart = 0, selectionEnd = 0;
        int compositionStart = 0, compositionEnd = 0;
    };
    View GetView() const;
    int GetViewPosition(int textPosition) const;  // where a byte of the text stands while nothing is composed
    int GetTextPosition(int viewPosition) const;

    virtual bool KeepsLineEnds() const { return false; }
    virtual void DrawBack();
    static constexpr int kMargin = 3;  // left and right of the text

    virtual int GetPositionAt(int x, int y) const;  // the byte of the text at that pixel
    // A part of the view: text, selection, composition, caret. (x, y) is its upper left corner.
    void DrawLine(const View& view, int start, int end, int x, int y, bool hasCaret);
    int GetTextTop() const;
    void MoveCaretTo(int position, bool isSelecting, int aim);
    void ShowCaret();  // it begins to blink anew
    // Where letters go from right to left, an arrow leads to the one that lies there, not to the text's next.
    bool FollowsSight(const TextLine& line) const;

    TypedText m_typed;
    std::string m_helpText;
    int m_maxLength = 255;
    char m_maskChar = 0;
    TextColor m_backColor = kWhite, m_textColor = kBlack;
    TextColor m_frameColor = kBlack;
    bool m_hasFrame = false;
    bool m_isDisabled = false;
    bool m_isCaretShown = false;
    std::optional<int> m_aim;  // where in its line the player has put the caret; pixels from the left edge

private:
    void MakePlain(std::string& text, int& caret) const;
    bool HasRoomFor(const std::string& letters) const;
    int CutToRoom(std::string& letters, int start, int end) const;
    void ScrollToCaret(const View& view);

    Becomes m_becomes;
    bool m_isAmount = false;
    bool m_isUntouched = false;                     // since it got the focus
    int m_hidden = 0;                               // pixels of the text beyond the left edge
    std::uint32_t m_caretTime = 0, m_dragTime = 0;  // milliseconds
};

// Several lines: long ones go on in the next, Enter begins a new one ("\n" in the text).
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
        int start, end;  // bytes of the view, without the line end
    };
    std::vector<Line> SplitLines(const std::string& text) const;
    static int FindLine(const std::vector<Line>& lines, int position);
    TextLine LayOut(const std::string& text, const Line& line) const;
    int GetPositionIn(const std::string& text, const std::vector<Line>& lines, int line, int place) const;
    static constexpr int kLineStart = -1, kLineEnd = 1 << 20;  // places beyond any letter
    void MoveToLine(int line, int place);                      // the caret, or the end of the selection
    bool MoveAcross(bool toRight);
    void ScrollToCaret();
    int GetVisibleLines() const { return m_height / kLineHeight; }
    int ScrollBy(int lines);  // gives what really moved
    void UpdateScrollBar(const std::vector<Line>& lines);

    UIScrollBar* m_scrollBar = nullptr;
    int m_firstLine = 0;
};

// Over a picture that gives it its size.
class UIBitmapEditCtrl : public UIEditCtrl {
public:
    void SetBitmap(const std::string& name);

protected:
    void DrawBack() override;

private:
    std::string m_bitmapName;
};

// Tells its parent when Enter is pressed in it and when it loses the focus.
class UIEditCtrlVarId : public UIEditCtrl {
public:
    bool OnKey(int key) override;
    void OnKillFocus() override;
};

// Over a list: the wheel scrolls that.
class UIEditCtrlWheel : public UIEditCtrl {
public:
    void OnWheel(int delta) override { UIWindow::OnWheel(delta); }
};

// The line of a chat window: up and down bring back what was typed before.
class UIChatEditCtrl : public UIEditCtrl {
public:
    static constexpr std::size_t kHistoryLines = 30;

    void AddHistory();  // keeps the line and empties it
    bool OnKey(int key) override;

private:
    std::deque<std::string> m_history;  // the oldest first
    int m_historyIndex = -1;            // the line that is shown; -1: none
};

// The name that a chat line is whispered to, with the names used before: up and down go through them.
class UIWhisperEditCtrl : public UIEditCtrl {
public:
    const std::vector<std::string>& GetNames() const { return m_names; }
    int GetNameIndex() const;                  // of the chosen one; the number of names: nobody
    void SelectName(const std::string& name);  // empty: nobody
    void AddName(const std::string& name);     // unless it is there
    bool OnKey(int key) override;

private:
    std::vector<std::string> m_names;
    std::string m_chosen;
};
