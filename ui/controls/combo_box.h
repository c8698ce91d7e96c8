// Drop-down lists and picture menus.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "ui/controls/list_box.h"

// The list inside the drop-down window. A release on a row, or Enter, tells its parent the row (-1 beside
// the rows) by `OnListChoice`.
class UIComboBox : public UIListBox {
public:
    void OnDraw() override;
    void OnLBtnDown(int, int) override {}
    void OnLBtnUp(int x, int y) override;
    void OnMouseMove(int x, int y) override;  // the row under the cursor is chosen
    void OnKeyCommand(UIKey key) override;

private:
    void Confirm(int row);
};

// A label and a button that opens a list below it. The parent hears of the choice by
// `OnListChoice`.
class UIComboBoxDefWnd : public UIWindow {
public:
    ~UIComboBoxDefWnd() override;

    void SetDropHeight(int height) { m_dropHeight = height; }
    void SetColors(TextColor text, TextColor background);
    void AddItem(const std::string& text, TextColor color = kNoColor);
    void ClearItems();
    int GetItemCount() const { return static_cast<int>(m_items.size()); }
    const std::string& GetItem(int row) const { return m_items[row].text; }
    void SetCurSel(int row);                      // silently
    int GetCurSel() const { return m_selected; }  // -1: none

    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override;
    void OnDropDown(int row);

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
    UIRef<> m_list;  // the opened one
};

// Entries that are pictures, one below the other or side by side. A click on one closes `kImgMenuWnd`.
class UIImgMenu : public UIWindow {
public:
    enum Orientation { kOneBelowOther = 0, kSideBySide = 1 };

    // The path and ".bmp" is the whole menu, and with "_%d.bmp" the one in which that entry is lit.
    void SetEntries(Orientation orientation, int count, const std::string& path);
    void SetChoose(std::function<void(int entry)> choose) { m_choose = std::move(choose); }

    void OnDraw() override;
    void OnMouseMove(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override;
    void OnLBtnUp(int x, int y) override;

private:
    int GetEntryAt(int x, int y) const;  // -1: none
    void SetHovered(int entry);

    Orientation m_orientation = kOneBelowOther;
    int m_count = 0;
    std::string m_path;
    int m_hovered = -1;
    std::function<void(int entry)> m_choose;
};
