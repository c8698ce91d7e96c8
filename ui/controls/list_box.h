// Lists of text lines. Colour codes ("^" and six digits) in a line are shown as colours.
#pragma once

#include <string>
#include <vector>

#include "ui/window.h"

class UIScrollBar;

// A click selects the row under the cursor. A double click calls `OnCommand` of the parent with the row. The
// arrow keys move the selection.
class UIListBox : public UIWindow {
public:
    void SetTransparent(bool transparent) { m_isTransparent = transparent; }
    void SetBackColor(TextColor color);

    void AddItem(const std::string& text);
    virtual void ClearItems();
    virtual int GetItemCount() const { return static_cast<int>(m_items.size()); }
    const std::string& GetItem(int index) const { return m_items[index]; }
    void SetItem(int index, const std::string& text);
    void SetCurSel(int index);                    // An index outside the list clears the selection.
    void SelectNearestRow(int index);             // Clamps the index to the list.
    int GetCurSel() const { return m_selected; }  // Returns -1 if no row is selected.

    int GetFirstRow() const { return m_firstRow; }
    void SetFirstRow(int row);  // Clamps the index to the list.
    int GetVisibleRows() const { return m_height / m_lineHeight; }
    // Returns whether the last row is visible.
    bool IsAtEnd() const { return m_isAtEnd; }
    bool HasScrollBar() const { return GetItemCount() > GetVisibleRows(); }
    void UpdateScrollBar();  // Call this after rows were added or removed.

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
    // Draws a text in the row that begins at `y`.
    void DrawLine(int y, const std::string& text, TextColor color);
    int GetRowAt(int y) const;     // Returns -1 if there is no row.
    int GetTextAreaWidth() const;  // Returns the width without the scroll bar.
    int ScrollBy(int rows);        // Returns by how many rows the list was really scrolled.

    std::vector<std::string> m_items;
    int m_lineHeight = 16, m_fontHeight = 12;
    int m_selected = -1;
    int m_firstRow = 0;
    bool m_isTransparent = false;
    // If true, the list scrolls down when a row is added, unless the player has scrolled up.
    bool m_followsEnd = false;
    TextColor m_backColor = kWhite;

private:
    UIScrollBar* m_scrollBar = nullptr;
    bool m_isAtEnd = true;
};

// A list with a tool tip for each row.
class UIServerListBox : public UIListBox {
public:
    void AddItem(const std::string& text, const std::string& balloonText = {});
    void ClearItems() override;
    void OnMouseHover(int x, int y) override;

private:
    std::vector<std::string> m_balloonTexts;
};

// Shows a longer text. Its lines can't be selected.
class UITextViewer : public UIListBox {
public:
    static constexpr int kUsualWidth = 35;

    UITextViewer() { m_lineHeight = 18; }
    // Wraps the text after `width` bytes, and earlier where the viewer is too narrow.
    void AddText(const std::string& text, int width = kUsualWidth, bool honoursLineEnds = false);

    void OnCreate(int width, int height) override;
    void OnLBtnDown(int, int) override {}
    void OnLBtnDblClk(int, int) override {}
    void OnKeyCommand(UIKey key) override;
};

// Returns the lines of a text for `UITextViewer`. If the text begins with "^nItemID^" and digits, these
// become a line with the name of the item.
std::vector<std::string> WrapViewerText(const std::string& text, int width, bool honoursLineEnds);
