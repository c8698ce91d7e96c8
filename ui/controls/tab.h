// Tabs: a column of tab bitmaps (`UITab`), and a row of tabs with names (`UITabControl`).
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/window.h"

class UIEditCtrlVarId;

// A column of tabs, drawn from one bitmap. A click selects a tab and calls `OnTab` of the parent.
class UITab : public UIWindow {
public:
    enum Style { kItems = 0, kCommands = 1, kStorage = 2, kQuests = 3 };  // The set of bitmaps to use.

    void SetCount(int count);
    void SetStyle(Style style);
    int GetCurTab() const { return m_current; }
    void Choose(int tab);  // Doesn't call `OnTab`. Clamps the index to the tabs.
    void SetToolTip(int tab, const std::string& text);

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;

private:
    int GetTabAt(int y) const;

    int m_count = 3;
    Style m_style = kItems;
    int m_current = 0;
    std::vector<std::string> m_toolTips;
};

// How a row of tabs looks, and what the player may do with its tabs.
struct UITabStyle {
    // If false, the tabs are only outlines, and the window's background is visible in them.
    bool isFilled = true;
    int tabHeight = 17;
    int textPadding = 15;
    // Called when the player has dragged the current tab by more than 5 pixels. If empty, tabs can't be
    // dragged off.
    std::function<void()> detached = {};
    // Called when the player has renamed a tab after a double click on it. If empty, tabs can't be renamed.
    std::function<void(int tab, const std::string& name)> renamed = {};
    TextColor lineColor = Rgb(0xc3, 0xc3, 0xc3);
    TextColor currentTextColor = kBlack;
    TextColor textColor = Rgb(0x70, 0x70, 0x70);
};

// A row of tabs, each as wide as its name. A click selects a tab and calls `OnTab` of the parent.
class UITabControl : public UIWindow {
public:
    // Also calls `Create`. The control becomes wider with each tab that is added.
    void Setup(const UITabStyle& style);

    void AddTab(const std::string& name);
    void RemoveTab(int index);  // Afterwards the first tab is selected.
    void FinishRename();        // Takes over the name that the player is typing, if a tab is being renamed.
    void SetTabName(int index, const std::string& name);
    const std::string& GetTabName(int index) const { return m_tabs[index].name; }
    int GetTabCount() const { return static_cast<int>(m_tabs.size()); }
    int GetCurTab() const { return m_current; }
    void SetCurTab(int index);  // Doesn't call `OnTab`.
    // Sets the colour of the tab's name. `kNoColor` restores the usual one.
    void SetHighlight(int index, TextColor color);
    // Returns the x position at which the tab begins. Pass the number of tabs to get the right end of the
    // last one.
    int GetTabX(int index) const;
    int MeasureTab(const std::string& name) const;

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnCommand(const UICommand& command) override;

private:
    struct Tab {
        std::string name;
        int width;
        TextColor highlight = kNoColor;
    };
    int GetTabAt(int x) const;  // Returns -1 if there is no tab.
    void FitWidth();
    void BeginRename(int index);
    void Rename(int index, const std::string& name);

    UITabStyle m_style;
    std::vector<Tab> m_tabs;
    int m_current = 0;
    int m_pressX = 0, m_pressY = 0;
    // Created when a tab is first renamed, and hidden the rest of the time.
    UIEditCtrlVarId* m_renameEdit = nullptr;
    int m_renamedTab = -1;
};
