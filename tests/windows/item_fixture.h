// A fixture for tests that drag items from windows and drop them there.
#pragma once

#include "session/items/item_tables.h"
#include "tests/windows/window_fixture.h"
#include "ui/mode_messages.h"
#include "windows/items/item_base_wnd.h"

inline ItemInfo MakeItem(int index, int id, int count = 1, int type = 0) {
    ItemInfo item;
    item.itemIndex = index;
    item.SetItemId(id);
    item.count = count;
    item.type = type;
    item.identified = true;
    return item;
}

// Creates a client folder with a few item names, and drags and drops items in the same way as the game.
class ItemWindows : public testing::Test {
protected:
    ItemWindows() {
        screen.Folder().Write("IdNum2ItemDisplayNameTable.txt", "501#Apple#\r\n1201#Knife#\r\n9001#Egg#\r\n");
        screen.Folder().Write("Num2ItemDisplayNameTable.txt", "1201#Blade#\r\n");
        LoadItemTables();
    }
    ~ItemWindows() override { ClearDrag(); }

    // Returns the centre of a column or row, in pixels of the window.
    static int CellX(int column) { return UIItemBaseWnd::kGridLeft + column * UIItemBaseWnd::kCell + 16; }
    static int CellY(int row) { return UIItemBaseWnd::kGridTop + row * UIItemBaseWnd::kCell + 16; }

    void PressCell(const UIWindow* window, int column, int row) {
        int x = CellX(column), y = CellY(row);
        window->GetGlobalCoor(x, y);
        screen.MoveMouseTo(x, y);
        screen.PressMouseButton();
        screen.ReleaseMouseButton();
    }
    // Drops the dragged item at the centre of a window. Returns false if no window is visible there.
    static bool DropOn(const UIWindow* window) {
        int x = window->Width() / 2, y = window->Height() / 2;
        window->GetGlobalCoor(x, y);
        return g_windowMgr.DropOnWindow(x, y, g_drag);
    }

    WindowScreen screen{CModeMgr::kGame};
};
