// Items in a window: a test fills the list, drags from it and drops on it.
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

// A folder with a few names for items, and the player's hands. What is dropped reaches the windows as the
// game mode brings it.
class ItemWindows : public testing::Test {
protected:
    ItemWindows() {
        screen.Folder().Write("IdNum2ItemDisplayNameTable.txt", "501#Apple#\r\n1201#Knife#\r\n9001#Egg#\r\n");
        screen.Folder().Write("Num2ItemDisplayNameTable.txt", "1201#Blade#\r\n");
        LoadItemTables();
    }
    ~ItemWindows() override { ClearDrag(); }

    // The middle of a cell, in the window's own pixels.
    static int CellX(int column) { return UIItemBaseWnd::kGridLeft + column * UIItemBaseWnd::kCell + 16; }
    static int CellY(int row) { return UIItemBaseWnd::kGridTop + row * UIItemBaseWnd::kCell + 16; }

    void PressCell(const UIWindow* window, int column, int row) {
        int x = CellX(column), y = CellY(row);
        window->GetGlobalCoor(x, y);
        screen.MoveTo(x, y);
        screen.Press();
        screen.Release();
    }
    // Drops what is dragged into the middle of a window. False: none is there.
    static bool DropOn(const UIWindow* window) {
        int x = window->Width() / 2, y = window->Height() / 2;
        window->GetGlobalCoor(x, y);
        return g_windowMgr.DropOnWindow(x, y, g_drag);
    }

    WindowScreen screen{CModeMgr::kGame};
};
