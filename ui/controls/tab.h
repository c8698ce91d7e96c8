// Tabs: a column of pictures, and a strip of names.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/window.h"

class UIEditCtrlVarId;

// A column of tab pictures. A click chooses one and tells the parent by `OnTab`.
class UITab : public UIWindow {
public:
    enum Style { kItems = 0, kCommands = 1, kStorage = 2, kQuests = 3 };  // which pictures

    void SetCount(int count);
    void SetStyle(Style style);
    int GetCurTab() const { return m_current; }
    void Choose(int tab);  // silently; kept within the tabs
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

// How a strip looks and what the player may do with its tabs.
struct UITabStyle {
    bool isFilled = true;  // else outlines only, on what the window shows behind them
    int tabHeight = 17;
    int textPadding = 15;
    std::function<void()> detached = {};  // the current tab was dragged over 5 pixels; empty: it can't
    std::function<void(int tab, const std::string& name)> renamed = {};  // by a double click; empty: it can't
    TextColor lineColor = Rgb(0xc3, 0xc3, 0xc3);
    TextColor currentTextColor = kBlack;
    TextColor textColor = Rgb(0x70, 0x70, 0x70);
};

// A strip of named tabs, each as wide as its name. A click tells the parent by `OnTab`.
class UITabControl : public UIWindow {
public:
    void Setup(const UITabStyle& style);  // creates it too; it grows with its tabs

    void AddTab(const std::string& name);
    void RemoveTab(int index);  // the first tab becomes the current one
    void FinishRename();        // of the tab whose name is being edited, if there is one
    void SetTabName(int index, const std::string& name);
    const std::string& GetTabName(int index) const { return m_tabs[index].name; }
    int GetTabCount() const { return static_cast<int>(m_tabs.size()); }
    int GetCurTab() const { return m_current; }
    void SetCurTab(int index);                      // silently
    void SetHighlight(int index, TextColor color);  // of the name, or `kNoColor`
    int GetTabX(int index) const;                   // in the strip; of the number of tabs: the last one's end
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
    int GetTabAt(int x) const;  // -1: none
    void FitWidth();
    void BeginRename(int index);
    void Rename(int index, const std::string& name);

    UITabStyle m_style;
    std::vector<Tab> m_tabs;
    int m_current = 0;
    int m_pressX = 0, m_pressY = 0;
    UIEditCtrlVarId* m_renameEdit = nullptr;  // made for the first new name, and hidden between
    int m_renamedTab = -1;
};
