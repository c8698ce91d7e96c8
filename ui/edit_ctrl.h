// Where the player types. The text of the one that has the focus lives in `g_language`, with its caret and
// the input method's composition; the others keep their own.
#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "ui/window.h"

class UIScrollBar;

class UIEditCtrl : public UIWindow {
public:
    void SetMaxLength(int bytes) { m_maxLength = bytes; }
    int GetMaxLength() const { return m_maxLength; }
    void SetMaskChar(char mask) { m_maskChar = mask; }  // shown for each character; 0 shows the text
    void SetHelpText(const std::string& text);          // shown while the box is empty
    void SetBackColor(int red, int green, int blue);    // (255, 0, 255) is see-through
    void SetFrameColor(int red, int green, int blue);
    void SetTextColor(int red, int green, int blue);
    void SetDisabled(bool disabled);  // shows its text only

    std::string GetText() const;
    int GetTextLength() const { return static_cast<int>(GetText().size()); }
    void SetText(std::string_view text);  // cut to the maximum length, characters whole
    void SelectAll();
    bool HasFocus() const;

    // What was typed reached `g_language`: the text is cut to what the box takes, and drawn anew.
    virtual void OnTextChanged();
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
    std::string GetShownText() const;  // with the composition, masked
    int GetPositionAt(int x) const;    // the byte of the shown text at that pixel

    std::string m_text;  // while another control has the focus
    std::string m_helpText;
    int m_maxLength = 255;
    char m_maskChar = 0;
    std::uint32_t m_backColor = 0xffffff, m_textColor = 0;
    std::uint32_t m_frameColor = 0;
    bool m_hasFrame = false;
    bool m_isDisabled = false;
    bool m_isCaretShown = false;
    int m_firstShown = 0;  // byte of the text at the left edge
};

// Hands Enter and Escape to its parent itself.
class UIEditCtrl2 : public UIEditCtrl {
public:
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
};

// Several lines: long ones go on in the next, Enter begins a new one.
class UIEditCtrl3 : public UIEditCtrl {
public:
    static constexpr int kLineHeight = 16;

    void Resize(int width, int height) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnTextChanged() override;
    bool OnKey(int key) override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnWheel(int delta) override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    struct Line {
        int start, end;  // bytes of the text, without the line end
    };
    std::vector<Line> SplitLines(const std::string& text) const;

    UIScrollBar* m_scrollBar = nullptr;
    int m_firstLine = 0;
};

// Over a picture that gives it its size.
class UIBitmapEditCtrl : public UIEditCtrl {
public:
    void SetBitmap(const std::string& name);
    void OnDraw() override;

private:
    std::string m_bitmapName;
};

// Sends its parent `kUICommand` with its id when Enter is pressed in it and when it loses the focus.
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
    int GetNameIndex() const { return m_nameIndex; }  // the number of names: none
    void SelectName(int index);
    void AddName(const std::string& name);  // unless it is there
    void RemoveName(const std::string& name);
    bool OnKey(int key) override;

private:
    std::vector<std::string> m_names;
    int m_nameIndex = 0;
};
