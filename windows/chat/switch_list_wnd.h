// The base of windows that list what can be switched or done by a click.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIScrollBar;

// Entries in columns, row by row; those that switch something have a lamp. It scrolls by rows.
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
    void RecalcScroll();                          // after the entries changed
    int GetHovered() const { return m_hovered; }  // -1: none
    int GetEntryX(int index) const;
    int GetEntryY(int index) const;

private:
    int CountVisibleRows() const;
    int CountRows() const { return (CountEntries() + m_columns - 1) / m_columns; }
    int GetEntryAt(int x, int y) const;  // -1: none
    void SetHovered(int index);
    int ScrollBy(int rows);  // gives what really moved

    int m_columns;
    int m_firstRow = 0;
    int m_hovered = -1;
    UIScrollBar* m_scrollBar = nullptr;
};
