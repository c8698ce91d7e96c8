// Lists of chat lines, each with a colour and a speaker, and the member list of a chat room.
#pragma once

#include <deque>
#include <string>

#include "ui/controls/list_box.h"

// A list of chat lines with a transparent background. It keeps each line twice: wrapped to the box's width,
// and whole, so that it can be wrapped again after a resize. Clicks with either mouse button are passed to
// the parent. After a double click on a line with a speaker, the player whispers to the speaker.
class UIChatHisBox : public UIListBox {
public:
    // The limit for whole lines, and also for wrapped ones. The oldest are removed first.
    static constexpr std::size_t kMaxLines = 240;

    struct Line {
        std::string text;
        TextColor color = kBlack;
        std::string name;  // The speaker, or empty.
    };

    UIChatHisBox();

    // Keeps a whole line for `ResizeAndRewrap`, without showing it.
    void PushLine(const std::string& text, TextColor color, const std::string& name = {});
    // Shows a line without wrapping it.
    void AddLine(const std::string& text, TextColor color, const std::string& name = {});
    // Wraps a line and shows the parts.
    void AddChatLine(const std::string& text, TextColor color, const std::string& name = {});
    void ResizeAndRewrap(int width, int height);
    void CopyLinesFrom(const UIChatHisBox& other);
    void ClearItems() override;
    int GetItemCount() const override { return static_cast<int>(m_lines.size()); }
    const std::deque<Line>& GetLines() const { return m_lines; }

    // Saves the shown lines. `path` is relative to the client folder. Returns false if the file can't be
    // written.
    bool SaveToFile(const std::string& path) const;
    // Does the same as `SaveToFile`, but adds a checksum as the last line. The checksum shows whether
    // somebody has changed the file.
    bool SaveToFileWithHash(const std::string& path) const;

    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnRBtnUp(int x, int y) override;

protected:
    void DrawRow(int row, int y) override;

    std::deque<Line> m_lines;

private:
    std::string GetLogText() const;
    void Rewrap();

    std::deque<Line> m_wholeLines;
};

// A list of chat lines with a background, which is white by default. A click selects a line.
class UIChatHisBox2 : public UIChatHisBox {
public:
    UIChatHisBox2() { m_isTransparent = false; }
    void OnLBtnDown(int x, int y) override { UIListBox::OnLBtnDown(x, y); }
};

// Shows the text of a mail, with larger gaps between the lines.
class UIChatHisBox3 : public UIChatHisBox {
public:
    UIChatHisBox3() {
        m_isTransparent = false;
        m_lineHeight = 18;
    }
};

// The members of a chat room. A right click on a row calls `OnMenuRequested` of the parent.
class UIMemberListBox : public UIChatHisBox2 {
public:
    // Shows the whole name in a tool tip if it is wider than the list.
    void OnMouseHover(int x, int y) override;
    void OnRBtnDown(int x, int y) override;
    void OnRBtnUp(int x, int y) override;
};
