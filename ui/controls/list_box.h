// Lists of text lines. "^" codes colour them.
#pragma once

#include <string>
#include <vector>

#include "ui/window.h"

class UIScrollBar;

// A press chooses the row under the cursor; a double click on it tells the parent the row. The arrow keys
// move the choice.
class UIListBox : public UIWindow {
public:
    void SetTransparent(bool transparent) { m_isTransparent = transparent; }  // no background of its own
    void SetBackColor(TextColor color);

    void AddItem(const std::string& text);
    virtual void ClearItems();
    virtual int GetItemCount() const { return static_cast<int>(m_items.size()); }
    const std::string& GetItem(int index) const { return m_items[index]; }
    void SetItem(int index, const std::string& text);
    void SetCurSel(int index);                    // any number: one outside the list shows no choice
    void ChooseNearest(int index);                // the nearest row there is
    int GetCurSel() const { return m_selected; }  // -1: none

    int GetFirstRow() const { return m_firstRow; }
    void SetFirstRow(int row);  // kept within the list
    int GetVisibleRows() const { return m_height / m_lineHeight; }
    bool IsAtEnd() const { return m_isAtEnd; }  // the last row was in sight when the list was scrolled last
    bool HasScrollBar() const { return GetItemCount() > GetVisibleRows(); }
    void UpdateScrollBar();  // after rows came or went

    void Resize(int width, int height) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnWheel(int delta) override;
    int OnScroll(const UIScroll& scroll) override;
    void OnKeyCommand(UIKey key) override;

protected:
    static constexpr int kTextLeft = 3, kScrollBarRoom = 16;

    virtual void DrawRow(int row, int y);
    void DrawLine(int y, const std::string& text, TextColor color);  // in the row that begins at y
    int GetRowAt(int y) const;                                       // -1: none
    int GetTextAreaWidth() const;                                    // without the scroll bar
    int ScrollBy(int rows);                                          // gives what really moved

    std::vector<std::string> m_items;
    int m_lineHeight = 16, m_fontHeight = 12;
    int m_selected = -1;
    int m_firstRow = 0;
    bool m_isTransparent = false;
    bool m_followsEnd = false;  // new rows come into sight as long as the last one was in sight
    TextColor m_backColor = kWhite;

private:
    UIScrollBar* m_scrollBar = nullptr;
    bool m_isAtEnd = true;
};

// Shows a text about the entry under the cursor.
class UIServerListBox : public UIListBox {
public:
    void AddItem(const std::string& text, const std::string& balloonText = {});
    void ClearItems() override;
    void OnMouseHover(int x, int y) override;

private:
    std::vector<std::string> m_balloonTexts;
};

// A longer text to read, without a choice.
class UITextViewer : public UIListBox {
public:
    static constexpr int kUsualWidth = 35;

    UITextViewer() { m_lineHeight = 18; }
    // Wraps it at a width in bytes, and where there is no room for so many.
    void AddText(const std::string& text, int width = kUsualWidth, bool honoursLineEnds = false);

    void OnCreate(int width, int height) override;
    void OnLBtnDown(int, int) override {}
    void OnLBtnDblClk(int, int) override {}
    void OnKeyCommand(UIKey key) override;
};

// The lines of such a text. A leading "^nItemID^" and digits become the item's name, on a line of its own.
std::vector<std::string> WrapViewerText(const std::string& text, int width, bool honoursLineEnds);
