// Lists with columns: the texts that they show, and clicks on them.
#include "ui/controls/table.h"

#include "render/fonts.h"
#include "tests/ui/control_host.h"

namespace {

// Feeds a table control from a list of names and logs the clicks on its cells as text. The table
// asks this source for its entries, their keys and the text of each cell, and reports a click by
// key and column. Keys start at 100, so the log would show if a position were reported instead.
struct NameTable : UITableSource {
    std::vector<std::string> names;
    std::string clicked;

    int CountEntries() const override { return static_cast<int>(names.size()); }
    int GetKey(int entry) const override { return 100 + entry; }
    UICell GetCell(int entry, int column) const override { return column == 0 ? names[entry] : "x"; }
    void OnCellClicked(int key, int column, UIClick click) override {
        clicked += std::to_string(key) + (column == 0 ? "name" : "x") + (click == UIClick::Left ? " " : "! ");
    }
};

}  // namespace

TEST(Table, WrapsTextsAndReportsClickedCell) {
    UIScreen screen;
    const int width = GetTextExtentDirect("Shadow", 0, 12).width;
    const UIColumn columns[] = {{kNoText, {}, {10, width}, UILink::Text},
                                {kNoText, {}, {200, 20}, UILink::Text}};
    const UITableLook look{.columns = columns, .rowHeight = 35, .rows = 2, .wrapsTexts = true};
    NameTable rows;
    // The column is exactly as wide as "Shadow", so "Shadow Wolf" takes two lines, while the
    // colour code takes no width. "Shadows" is the third entry and isn't drawn, as the table shows
    // two rows.
    rows.names = {"Shadow Wolf", "^ff0000Shadow", "Shadows"};
    auto* const table = ControlHost::Open(screen, 300, 140)->NewChild<UITable>(0, 20, 300, 100, rows, look);
    const std::vector<std::string> texts = screen.ReadTexts(table);
    EXPECT_EQ(texts, (std::vector<std::string>{"Shadow", "Wolf", "x", "Shadow", "x"}));

    // Rows start at 35 and 70; 110 is below both, so the click there adds nothing to the log.
    constexpr int kFirst = 35 + 5, kSecond = 70 + 5, kBelow = 105 + 5;
    screen.Click(table, 15, kSecond);
    screen.RightClick(table, 205, kFirst);
    screen.Click(table, 15, kBelow);
    screen.Click(table, 205, kFirst);
    EXPECT_EQ(rows.clicked, "101name 100x! 100x ");
    rows.clicked.clear();
    screen.Drag(20 + 15, 40 + kFirst, 20 + 15, 40 + kSecond);
    EXPECT_EQ(rows.clicked, "") << "the mouse was released on another row";
}
