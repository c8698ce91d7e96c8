// What all windows with items have in common: the grid, scrolling, resizing, dragging, and the names in their
// colours.
#include "render/fonts.h"
#include "render/texts/text_ids.h"
#include "tests/windows/item_fixture.h"
#include "ui/window_types.h"

namespace {

// Tests the shared base of the item windows through a minimal window of its own. GridWnd adds a
// resizer, a scroll bar and a drag source to UIItemBaseWnd, and ItemGrid registers and opens it.
// GridWnd keeps its own list, so a test must call Fill again after it changes an item. The last
// test needs no grid and draws item names in a plain window.
class GridWnd : public UIItemBaseWnd {
public:
    void OnCreate(int, int) override {
        AddMiniButton();
        AddResizerAndScrollBar();
        m_dragSource = kDragCart;
    }
    void Fill(std::vector<ItemInfo> items) {
        m_items = std::move(items);
        UpdateScrollBar();
    }
    using UIItemBaseWnd::m_firstRow;
};

constexpr int kGridWnd = 420;
// The size shows 7 columns and 2 rows. The fixed y of 100 is needed again when a test moves the
// mouse into the window.
constexpr UIWindowRow kRows[] = {
    {.id = kGridWnd, .make = MakeUI<GridWnd>, .width = 280, .height = 102, .x = {}, .y = Fixed(100)}};

class ItemGrid : public ItemWindows {
protected:
    ItemGrid() {
        g_windowMgr.RegisterWindows(kRows);
        window = static_cast<GridWnd*>(g_windowMgr.MakeWindow(kGridWnd));
    }
    GridWnd* window;
};

// The count equals the index, so the number drawn in a cell tells which item it is.
std::vector<ItemInfo> Apples(int count) {
    std::vector<ItemInfo> items;
    for (int i = 1; i <= count; ++i) items.push_back(MakeItem(i, 501, i));
    return items;
}

}  // namespace

TEST_F(ItemGrid, ShowsAndDragsItems) {
    auto items = Apples(3);
    // The list is now 1, 9, 2, 3. As the egg is hidden, the second cell holds the item 2, although
    // that is the third in the list.
    items.insert(items.begin() + 1, MakeItem(9, 9001));
    items[1].damaged = true;  // The pet has left this egg.
    window->Fill(items);
    screen.SaveScreenshot("item_grid");
    EXPECT_EQ(screen.ReadTexts(window), (std::vector<std::string>{"1", "2", "3"}));
    PressCell(window, 1, 0);
    EXPECT_EQ(g_drag.source, kDragCart);
    EXPECT_EQ(g_drag.item.index, 2) << "the egg of a pet that is outside isn't shown";
    EXPECT_EQ(g_drag.item.count, 2);
    EXPECT_TRUE(DropOn(window));
    EXPECT_TRUE(screen.HasRequested(kModeEndDrag)) << "the window doesn't accept the item by itself";
    EXPECT_EQ(screen.ReadTexts(g_windowMgr.GetWindow(kBalloonTextWnd)), std::vector<std::string>{"Apple"});

    ClearDrag();
    PressCell(window, 3, 0);
    // The change reaches the window only through the next Fill.
    items[0].move.Begin();
    window->Fill(items);
    PressCell(window, 0, 0);
    EXPECT_EQ(g_drag.source, kDragNone) << "empty cells and items that are being moved can't be dragged";
    // This point is to the right of the last column. The index 0 and the position -1 both mean
    // that no item is there.
    EXPECT_EQ(window->GetItemAt(265, 30).itemIndex, 0);
    EXPECT_EQ(window->GetListIndexAt(265, 30), -1);
}

TEST_F(ItemGrid, ScrollsAndResizesByWholeCells) {
    // The 30 items fill 5 rows, so the first visible row can be 3 at most. That row starts with
    // the item 3 * 7 + 1 = 22.
    window->Fill(Apples(30));  // A row has 7 cells, and 2 rows are visible.
    EXPECT_EQ(window->OnScroll({.steps = -1, .byPages = true}), 0);
    EXPECT_EQ(window->OnScroll({100}), 3);
    EXPECT_EQ(window->GetItemAt(CellX(0), CellY(0)).itemIndex, 22);
    screen.MoveMouseTo(CellX(0), 100 + CellY(0));
    screen.TurnWheel(1);
    EXPECT_EQ(window->m_firstRow, 2);
    struct Case {
        int width, height, fitsWidth, fitsHeight;
    };
    // Sizes change in steps of 32 pixels within limits. The first case ends at the smallest size.
    // The second stops at 312 by 230, which is 8 columns and 6 rows, so the 30 items fit into 4
    // rows.
    for (const Case& c : {Case{100, 50, 248, 102}, {400, 400, 312, 230}}) {
        screen.Drag(window->X() + window->Width() - 5, window->Y() + window->Height() - 5,
                    window->X() + c.width - 5, window->Y() + c.height - 5);
        EXPECT_EQ(std::pair(window->Width(), window->Height()), std::pair(c.fitsWidth, c.fitsHeight));
    }
    EXPECT_EQ(window->m_firstRow, 0) << "all rows are visible";
    window->Fill(Apples(2));
    window->ToggleMinimized();
    EXPECT_TRUE(screen.ReadTexts(window).empty());
    window->ToggleMinimized();
    EXPECT_EQ(window->Height(), 230);
}

TEST_F(ItemGrid, DrawsItemNamesInParts) {
    class NameWnd : public UIWindow {
    public:
        void OnDraw() override {
            if (width == 0)
                DrawItemName(5, 5, item, kBlack, true);
            else
                DrawItemNameInWidth(5, 20, width, item);
        }
        ItemInfo item;
        int width = 0;
    };
    auto made = std::make_unique<NameWnd>();
    made->Create(300, 60);
    NameWnd* const window = g_windowMgr.AddWindow(std::move(made));
    // Joins the separately drawn pieces with a bar after each, so that the test sees their borders
    // as well as their order.
    const auto parts = [&] {
        std::string text;
        for (const std::string& part : screen.ReadTexts(window)) text += part + "|";
        return text;
    };
    window->item = MakeItem(1, 1201, 1, 4);
    window->item.refineLevel = 7;
    EXPECT_EQ(parts(), "+7 |Knife|");
    window->item.cards = {255, 0, 5, 1};
    EXPECT_EQ(parts(), "+7 |" + std::string(MsgStr(kTextNameless)) + "|의 |Knife|")
        << "the maker's name isn't known yet";
    // In this service the item comes before the maker. The service is global, so it is set back
    // right after the check.
    g_serviceType = kPortugueseService;
    EXPECT_EQ(parts(), "+7 |Knife|의 |" + std::string(MsgStr(kTextNameless)) + "|");
    g_serviceType = kKoreanService;
    // An unidentified item shows neither its refine level nor its maker, and its name comes from
    // the other table.
    window->item.identified = false;
    EXPECT_EQ(parts(), "Blade|");

    window->item = MakeItem(1, 501);
    // The 200 letters need more than two lines of 100 pixels, so the name is cut after the second.
    screen.Folder().Write("IdNum2ItemDisplayNameTable.txt", "501#|a2" + std::string(200, 'w') + "#\r\n");
    LoadItemTables();
    window->width = 100;
    g_useCharsetCode = true;
    const std::vector<std::string> lines = screen.ReadTexts(window);
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(lines.back(), "...");
    EXPECT_TRUE(lines[0].starts_with("|a2w") && lines[1].starts_with("|a2w"))
        << "each line begins with the character set code";
    EXPECT_LE(window->GetTextWidth(lines[0]), 100);
    // The second line is 15 pixels shorter to leave room for the dots.
    EXPECT_LE(window->GetTextWidth(lines[1]), 85);
    screen.MoveMouseTo(window->X() + 10, window->Y() + 20);
    EXPECT_NE(g_windowMgr.GetWindow(kBalloonTextWnd), nullptr) << "a tool tip shows the whole name";
    g_useCharsetCode = false;
}
