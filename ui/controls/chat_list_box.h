// The histories of the chat windows: lines with a colour and a speaker each, and the list of a chat room's
// members.
#pragma once

#include <deque>
#include <string>

#include "ui/controls/list_box.h"

// Keeps each line twice: as it is shown, cut to the box's width, and whole, to be cut anew after a resize.
// A press, left or right, goes to the window behind; after a double click on a line with a speaker the player
// whispers to him. It has no ground of its own.
class UIChatHisBox : public UIListBox {
public:
    static constexpr std::size_t kMaxLines = 240;  // of each kind; the oldest go first

    struct Line {
        std::string text;
        TextColor color = kBlack;
        std::string name;  // the speaker; may be empty
    };

    UIChatHisBox();

    void PushLine(const std::string& text, TextColor color, const std::string& name = {});  // the whole line
    void AddLine(const std::string& text, TextColor color, const std::string& name = {});   // one as shown
    void AddChatLine(const std::string& text, TextColor color, const std::string& name = {});  // cut to fit
    void ResizeAndRewrap(int width, int height);
    void CopyLinesFrom(const UIChatHisBox& other);
    void ClearItems() override;
    int GetItemCount() const override { return static_cast<int>(m_lines.size()); }
    const std::deque<Line>& GetLines() const { return m_lines; }

    // What is shown, a line each, below the client folder. False when the file can't be written.
    bool SaveToFile(const std::string& path) const;
    // With a last line that tells whether the others were changed.
    bool SaveToFileWithHash(const std::string& path) const;

    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnRBtnUp(int x, int y) override;

protected:
    void DrawRow(int row, int y) override;

    std::deque<Line> m_lines;

private:
    std::string GetSavedText() const;
    void Rewrap();

    std::deque<Line> m_wholeLines;
};

// On a ground of its own, white at first; a press chooses the line.
class UIChatHisBox2 : public UIChatHisBox {
public:
    UIChatHisBox2() { m_isTransparent = false; }
    void OnLBtnDown(int x, int y) override { UIListBox::OnLBtnDown(x, y); }
};

// For a letter: its lines stand farther apart.
class UIChatHisBox3 : public UIChatHisBox {
public:
    UIChatHisBox3() {
        m_isTransparent = false;
        m_lineHeight = 18;
    }
};

// A right click on a row tells the parent by `OnMenuAsked`.
class UIMemberListBox : public UIChatHisBox2 {
public:
    void OnMouseHover(int x, int y) override;  // shows a name that is too long for its line
    void OnRBtnDown(int x, int y) override;
    void OnRBtnUp(int x, int y) override;
};
