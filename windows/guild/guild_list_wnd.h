// A page that is a table: headings above, an entry a row, one of them chosen. A text that is too long for its
// cell is shown whole while the cursor rests on it.
#pragma once

#include <span>

#include "render/texts/text_ids.h"
#include "windows/guild/guild_wnd.h"

class UIScrollBar;

struct GuildColumn {
    int width;
    TextId heading;
    int inset = 3;  // of the text
};
struct GuildTable {
    std::span<const GuildColumn> columns;
    int pitch, visibleRows;
    int barTop, barCut;  // how much shorter than the window the scroll bar is
};

class UIGuildListWnd : public UIGuildWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnWheel(int delta) override;
    int OnScroll(const UIScroll& scroll) override;

protected:
    UIGuildListWnd(Page page, const GuildTable& table) : UIGuildWnd(page), m_table(table) {}

    void Refresh() override;
    virtual int CountEntries() const = 0;
    // By which an entry is known, whatever comes and goes before it.
    virtual int GetKey(int entry) const { return entry; }
    virtual std::string GetCell(int entry, int column) const = 0;
    virtual std::uint32_t GetRowColor(int /*entry*/) const { return FaceOfRows(); }
    virtual void DrawEntry(int /*entry*/, int /*y*/) {}  // what isn't text
    virtual int GetTextRoom(int column) const;

    static std::uint32_t FaceOfRows();
    int GetEntryInRow(int row) const;  // kNone: it is empty
    int GetRowTop(int row) const;
    void SelectAt(int x, int y);
    static constexpr int kNone = -1;
    void Select(int entry);
    int ScrollTo(int row);  // gives what really moved

    const GuildTable& m_table;
    int m_firstRow = 0;
    int m_selected = 0;  // the chosen entry's key

private:
    static constexpr int kHeadings = -1;  // the row above the entries
    struct Cell {
        std::string text;
        int inset, room;
    };
    struct CellText {
        std::string first, second;  // lines
    };
    Cell GetCellInRow(int row, int column) const;
    CellText SplitCell(const std::string& text, int room) const;
    void DrawRow(int row, int entry);
    void DrawCell(int x, int y, const std::string& text, int room);
    int GetRowAt(int x, int y) const;  // -1: beside them

    UIScrollBar* m_scrollBar = nullptr;
};
