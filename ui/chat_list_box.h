// The histories of the chat windows: lines with a colour and a speaker each, and the list of a chat room's
// members.
#pragma once

#include <deque>
#include <string>

#include "ui/list_box.h"

// Keeps each line twice: as it is shown, cut to the box's width, and whole, to be cut anew after a resize.
// Sends its parent `kUIChildRedraw` before it draws.
class UIChatHisBox : public UIListBox {
public:
    static constexpr std::size_t kMaxLines = 240;  // of each kind; the oldest go first

    struct Line {
        std::string text;
        std::uint32_t color = 0;
        std::string name;  // the speaker; may be empty
    };

    UIChatHisBox();

    void PushLine(const std::string& text, std::uint32_t color,
                  const std::string& name = {});  // the whole line
    void AddLine(const std::string& text, std::uint32_t color, const std::string& name = {});  // one as shown
    void AddChatLine(const std::string& text, std::uint32_t color,
                     const std::string& name = {});  // cut to fit
    void ResizeAndRewrap(int width, int height);
    void CopyLinesFrom(const UIChatHisBox& other);
    void ClearItems() override;
    const std::deque<Line>& GetLines() const { return m_lines; }

    // What is shown, a line each, below the client folder. False when the file can't be written.
    bool SaveToFile(const std::string& path) const;
    // With a last line that tells whether the others were changed.
    bool SaveToFileWithHash(const std::string& path) const;

    void OnDraw() override;
    void OnLBtnDown(int, int) override {}
    void OnLBtnDblClk(int, int) override {}

protected:
    void DrawRow(int row, int y) override;

    std::deque<Line> m_lines;

private:
    std::string GetSavedText() const;

    std::deque<Line> m_wholeLines;
};

// Lines can be chosen; a double click on one with a speaker sends the parent `kUICommand` with `kIdChatName`
// and the name.
class UIChatHisBox2 : public UIChatHisBox {
public:
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
};

// A letter to read: lines in their own colours.
class UIChatHisBox3 : public UIChatHisBox {};

// A right click on a row sends the parent `kUIOpenMenu`.
class UIMemberListBox : public UIChatHisBox2 {
public:
    void OnRBtnDown(int x, int y) override;
    void OnRBtnUp(int x, int y) override;
};
