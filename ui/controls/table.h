// A list with columns and headings, and one entry per row. Each time the table is drawn, it gets its contents
// from the window (`UITableSource`). If a text is too long for its cell, a tool tip shows the whole text.
//
//     enum Column { kName, kReason };
//     constexpr UIColumn kColumns[] = {{kTextName, {8, 79}, {12, 75}},      // x and width of the heading,
//                                      {kTextReason, {91, 289}, {95, 285}}};  // and of the texts below it
//     constexpr UITableLook kLook{.columns = kColumns, .rowHeight = 19, .rows = 11};
//
//     m_table = NewChild<UITable>(0, 46, width, 250, *this, kLook);
//
//     UICell UIExpelledWnd::GetCell(int entry, int column) const {
//         return column == kName ? m_expelled[entry].name : m_expelled[entry].reason;
//     }
#pragma once

#include <span>
#include <string>
#include <utility>
#include <vector>

#include "render/texts/text_ids.h"
#include "ui/window.h"

class UIScrollBar;
class UITable;

struct UITextArea {
    // Where a column shows its heading or its texts (see `UIColumn`). If `width` is 0, the column has none.
    int x = 0, width = 0;
    int y = 0;  // Relative to the top of the row.
    bool isCentred = false;
    int fontHeight = 12;
};

// Which part of a cell can be clicked: nothing, only its text or picture, or the whole cell.
enum class UILink { None, Text, Cell };

struct UIColumn {
    TextId heading = kNoText;
    UITextArea headingArea{}, area{};
    UILink link = UILink::None;
};

struct UITableLook {
    std::span<const UIColumn> columns;
    int rowHeight = 0;  // The distance from one row to the next, in pixels.
    int rows = 0;       // The number of visible rows.
    int headingTop = 0, top = rowHeight;
    // If true, the table draws a grid of boxes in the skin's colours. Otherwise the window draws the
    // background.
    bool hasGrid = false;
    bool wrapsTexts = false;    // If true, a long text is continued on a second line.
    bool isSelectable = false;  // If true, a click selects the row.
    // If true, a tool tip covers the cell itself and not the row above it. Use this if most cells have a tool
    // tip.
    bool hasTipsInRows = false;
    TextColor hoveredLink = kBlack;  // The colour of a link under the cursor.
};

struct UICell {
    UICell(std::string shown = {}, TextColor ink = kBlack) : text(std::move(shown)), color(ink) {}

    std::string text;
    TextColor color;
    std::string hint{};  // Shown in the tool tip in place of the text.
    // The space to the right of the text that must stay free for a control, such as a button. In pixels.
    int reservedWidth = 0;
};

enum class UIClick { Left, Right, Double };

class UITableSource {
public:
    static constexpr int kNone = -1;

    virtual int CountEntries() const = 0;
    // Returns a value that identifies the entry even after others were added or removed before it.
    virtual int GetKey(int entry) const { return entry; }
    virtual UICell GetCell(int entry, int column) const = 0;
    // The colour behind the texts of this entry. Used if the table has a grid.
    virtual TextColor GetBoxColor(int entry) const;
    // Draws what isn't text, such as icons.
    virtual void DrawEntry(UITable& /*table*/, int /*entry*/, int /*y*/) {}
    // `column` is `kNone` for a click beside the texts.
    virtual void OnCellClicked(int /*key*/, int /*column*/, UIClick) {}

protected:
    ~UITableSource() = default;
};

class UITable : public UIWindow {
public:
    static constexpr int kNone = UITableSource::kNone;

    UITable(UITableSource& source, const UITableLook& look) : m_source(source), m_look(look) {}
    void SetLook(const UITableLook& look);
    // Without a scroll bar, all entries must fit into the visible rows.
    void AddScrollBar(int x, int y, int length);

    void Refresh();  // Call this after entries were added, removed or changed.
    // Returns the entry that is shown in this row, counted from the first visible row. Returns `kNone` if the
    // row is empty.
    int GetEntryInRow(int row) const;
    int GetRowTop(int row) const { return m_look.top + m_look.rowHeight * row; }
    int GetHoveredRow() const;  // Returns `kNone` if the cursor isn't on an entry.

    void Choose(int key);
    int GetChosen() const { return m_chosen; }  // Returns the key of the selected entry, or `kNone`.
    bool IsChosen(int entry) const { return m_source.GetKey(entry) == m_chosen; }

    bool IsDrawnOnParent() const override { return true; }
    void SetShow(bool show) override;
    void Invalidate() override;  // Also redraws the parent, because the table draws on the parent's surface.
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnRBtnDown(int x, int y) override;
    void OnRBtnUp(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnProcess() override;
    void OnMouseShape(int x, int y) override;
    void OnWheel(int delta) override;
    int OnScroll(const UIScroll& scroll) override;

private:
    struct CellIndex {
        int row = kNone, column = kNone;
        bool operator==(const CellIndex&) const = default;
    };
    struct Line {
        int x;
        std::string text;
        bool isCut;
    };

    int ScrollTo(int row);  // Returns by how many rows the table was really scrolled.
    CellIndex GetCellIndexAt(int x, int y) const;
    // Returns whether the position is on the text of this cell. If the cell has no text, returns whether the
    // position is on its picture, which is a square as wide as the column. `x` is relative to the table, `y`
    // to the row.
    bool IsOnText(int entry, int column, int x, int y) const;
    int GetKeyAt(const CellIndex& index) const;
    bool IsLink(const CellIndex& index) const;
    void SetHovered(const CellIndex& index);
    void ShowHeadingToolTip(int x) const;
    void Press(const CellIndex& index);
    bool Release(const CellIndex& index, UIClick click);  // Returns false if the cursor isn't on an entry.

    std::vector<Line> LayOutCell(const UICell& cell, const UITextArea& area) const;
    void ShowCellToolTip(const UICell& cell, const UITextArea& area, int y, bool isAlwaysShown) const;
    void DrawBoxes(int y, TextColor color);
    void DrawHeadings();
    void DrawRow(int row);
    void DrawCell(const UICell& cell, const UITextArea& area, int y, TextColor color);

    UITableSource& m_source;
    // A copy, but `columns` still refers to the caller's array, which must exist as long as the table.
    UITableLook m_look;
    UIScrollBar* m_scrollBar = nullptr;
    int m_firstRow = 0;
    int m_chosen = kNone;
    CellIndex m_hovered, m_pressed;
};
