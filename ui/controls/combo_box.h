// Drop-down lists, and menus that are drawn as bitmaps.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "ui/controls/list_box.h"

// The list inside the drop-down window. When the player releases the mouse button or presses Enter, the list
// calls `OnListChoice` of its parent with the selected row. If there is no row under the cursor when the
// button is released, the list passes -1.
class UIComboBox : public UIListBox {
public:
    void OnDraw() override;
    void OnLBtnDown(int, int) override {}
    void OnLBtnUp(int x, int y) override;
    void OnMouseMove(int x, int y) override;  // Selects the row under the cursor.
    void OnKeyCommand(UIKey key) override;

private:
    void Confirm(int row);
};

// A drop-down box: a label and a button that opens a list below it. The player's choice is passed to
// `OnListChoice` of the parent.
class UIComboBoxDefWnd : public UIWindow {
public:
    ~UIComboBoxDefWnd() override;

    void SetDropHeight(int height) { m_dropHeight = height; }
    void SetColors(TextColor text, TextColor background);
    void AddItem(const std::string& text, TextColor color = kNoColor);
    void ClearItems();
    int GetItemCount() const { return static_cast<int>(m_items.size()); }
    const std::string& GetItem(int row) const { return m_items[row].text; }
    void SetCurSel(int row);                      // Doesn't call `OnListChoice`.
    int GetCurSel() const { return m_selected; }  // Returns -1 if no row is selected.

    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override;
    void OnDropDownChosen(int row);

private:
    struct Item {
        std::string text;
        TextColor color;
    };
    enum State { kNormal, kHover, kOpen };
    void SetState(State state);

    std::vector<Item> m_items;
    int m_selected = -1;
    int m_dropHeight = 80;
    TextColor m_textColor = kBlack, m_backColor = kWhite;
    State m_state = kNormal;
    UIRef<> m_list;  // The opened list, or null.
};

// A menu whose entries are parts of a bitmap, one below the other or side by side. The menu is a window of
// its own (`kImgMenuWnd`), and a click on an entry closes it.
class UIImgMenu : public UIWindow {
public:
    enum Orientation { kOneBelowOther = 0, kSideBySide = 1 };

    // `path` + ".bmp" is the bitmap of the whole menu. `path` + "_0.bmp" shows the whole menu with the first
    // entry highlighted, "_1.bmp" with the second, and so on.
    void SetEntries(Orientation orientation, int count, const std::string& path);
    void SetChoiceHandler(std::function<void(int entry)> choose) { m_choose = std::move(choose); }

    void OnDraw() override;
    void OnMouseMove(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override;
    void OnLBtnUp(int x, int y) override;

private:
    int GetEntryAt(int x, int y) const;  // Returns -1 if there is no entry.
    void SetHovered(int entry);

    Orientation m_orientation = kOneBelowOther;
    int m_count = 0;
    std::string m_path;
    int m_hovered = -1;
    std::function<void(int entry)> m_choose;
};
