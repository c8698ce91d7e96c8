// A list with columns: headings above, an entry a row. Its window tells what stands in it, anew each time
// that the table is drawn; what is too long for its cell can be read whole below the cursor.
//
//     enum Column { kName, kReason };
//     constexpr UIColumn kColumns[] = {{kTextName, {8, 79}, {12, 75}},      // the places of the heading
//                                      {kTextReason, {91, 289}, {95, 285}}};  // and of the texts below it
//     constexpr UITableLook kLook{.columns = kColumns, .pitch = 19, .rows = 11};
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
    int x = 0, width = 0;  // 0: there is none
    int y = 0;             // in the row
    bool isCentred = false;
    int fontHeight = 12;
};

// What of a cell is there to be clicked: its text or picture alone, or all of it.
enum class UILink { None, Text, Cell };

struct UIColumn {
    TextId heading = kNoText;
    UITextArea headingArea{}, area{};
    UILink link = UILink::None;
};

struct UITableLook {
    std::span<const UIColumn> columns;
    int pitch = 0;  // from row to row
    int rows = 0;   // in sight
    int headingTop = 0, top = pitch;
    bool hasGrid = false;  // of boxes in the skin's colours; else the window draws what is behind the texts
    bool wrapsTexts = false;         // a long one goes on in a second line
    bool isSelectable = false;       // by a press on a row
    bool hasTipsInRows = false;      // where most texts have one, the row above stays free
    TextColor hoveredLink = kBlack;  // its colour
};

struct UICell {
    UICell(std::string shown = {}, TextColor ink = kBlack) : text(std::move(shown)), color(ink) {}

    std::string text;
    TextColor color;
    std::string hint{};  // below the cursor, in place of the text
    int taken = 0;       // of the area, by a control behind the text
};

enum class UIClick { Left, Right, Double };

class UITableSource {
public:
    static constexpr int kNone = -1;

    virtual int CountEntries() const = 0;
    // By which an entry is known, whatever comes and goes before it.
    virtual int GetKey(int entry) const { return entry; }
    virtual UICell GetCell(int entry, int column) const = 0;
    virtual TextColor GetBoxColor(int entry) const;                          // in a grid
    virtual void DrawEntry(UITable& /*table*/, int /*entry*/, int /*y*/) {}  // what isn't text
    virtual void OnCellClicked(int /*key*/, int /*column*/, UIClick) {}      // kNone: beside the texts

protected:
    ~UITableSource() = default;
};

class UITable : public UIWindow {
public:
    static constexpr int kNone = UITableSource::kNone;

    UITable(UITableSource& source, const UITableLook& look) : m_source(source), m_look(look) {}
    void SetLook(const UITableLook& look);
    void AddScrollBar(int x, int y, int length);  // without one all entries are in sight

    void Refresh();                    // after entries came, went or changed
    int GetEntryInRow(int row) const;  // of the rows in sight; kNone: it is empty
    int GetRowTop(int row) const { return m_look.top + m_look.pitch * row; }
    int GetHoveredRow() const;  // kNone: the cursor is on no entry

    void Choose(int key);
    int GetChosen() const { return m_chosen; }  // its key
    bool IsChosen(int entry) const { return m_source.GetKey(entry) == m_chosen; }

    bool IsDrawnOnParent() const override { return true; }
    void SetShow(bool show) override;
    void Invalidate() override;  // and its window, on whose surface it lies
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

    int ScrollTo(int row);  // gives what really moved
    CellIndex GetCellIndexAt(int x, int y) const;
    bool IsOnText(int entry, int column, int x, int y) const;  // in the cell; a picture is as high as wide
    int GetKeyAt(const CellIndex& index) const;
    bool IsLink(const CellIndex& index) const;
    void SetHovered(const CellIndex& index);
    void ShowHeadingToolTip(int x) const;
    void Press(const CellIndex& index);
    bool Release(const CellIndex& index, UIClick click);  // false: it isn't on an entry

    std::vector<Line> LayOutCell(const UICell& cell, const UITextArea& area) const;
    void ShowCellToolTip(const UICell& cell, const UITextArea& area, int y, bool isAlwaysTold) const;
    void DrawBoxes(int y, TextColor color);
    void DrawHeadings();
    void DrawRow(int row);
    void DrawCell(const UICell& cell, const UITextArea& area, int y, TextColor color);

    UITableSource& m_source;
    UITableLook m_look;  // its columns are a table of constants
    UIScrollBar* m_scrollBar = nullptr;
    int m_firstRow = 0;
    int m_chosen = kNone;
    CellIndex m_hovered, m_pressed;
};
