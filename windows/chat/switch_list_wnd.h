// The base of windows with a list of commands or options, which the player clicks to use or switch them.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIScrollBar;

// The entries fill the columns row by row. An entry that switches an option has a lamp, which shows whether
// the option is on. The list scrolls by whole rows.
class UISwitchListWnd : public UIFrameWnd {
public:
    explicit UISwitchListWnd(int columns) : m_columns(columns) {}

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int, int) override {}
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override { SetHovered(-1); }
    void OnWheel(int delta) override;
    int OnScroll(const UIScroll& scroll) override;

protected:
    enum Lamp { kNoLamp, kOff, kOn };
    struct Entry {
        std::string label;
        Lamp lamp = kNoLamp;
    };
    virtual std::string GetCaption() const = 0;
    virtual int CountEntries() const = 0;
    virtual Entry GetEntry(int index) const = 0;
    virtual void Choose(int index) = 0;
    void RecalcScroll();                          // Call this when the number of entries has changed.
    int GetHovered() const { return m_hovered; }  // Returns -1 if the cursor is on no entry.
    int GetEntryX(int index) const;
    int GetEntryY(int index) const;

private:
    int CountVisibleRows() const;
    int CountRows() const { return (CountEntries() + m_columns - 1) / m_columns; }
    int GetEntryAt(int x, int y) const;  // Returns -1 if there is no entry at this position.
    void SetHovered(int index);
    int ScrollBy(int rows);  // Returns by how many rows the list has really moved.

    int m_columns;
    int m_firstRow = 0;
    int m_hovered = -1;
    UIScrollBar* m_scrollBar = nullptr;
};
