// The chat window: up to ten tabs, each of which shows certain kinds of lines, and below them the input bar
// with two text boxes, for the line and for the player to whisper to. Tabs can be moved into windows of their
// own (`UISubChatHisWnd`) and back.
#pragma once

#include <string>
#include <vector>

#include "session/chat/chat_line_kind.h"
#include "ui/frame_window.h"

class UIChatEditCtrl;
class UIChatHisBox;
class UISubChatHisWnd;
class UITabControl;
class UIWhisperEditCtrl;
struct UIWindowRect;

// The height of the window is given as a level. Level 0 shows only the input bar; above level 1, each level
// makes the window one line higher.
class UINewChatWnd : public UIFrameWnd {
public:
    UINewChatWnd();
    ~UINewChatWnd() override;  // Saves the tabs for the next start of the game.

    static void Arrange(UIWindowRect& rect);  // Restores the saved height.
    // Restores the saved layout and the floating tabs, and shows the lines that have been waiting for the
    // window.
    static void OnOpened(UIWindow& window, bool isNew);

    void AddLine(const std::string& text, TextColor color, ChatLineKind kind, std::string speaker);
    // Makes the history visible again if the player has shrunk the window to the input bar (level 0). Does
    // nothing after `ShowHistory(false)`, which hides the history until `ShowHistory(true)` is called.
    void ShowHistoryUnlessHidden();
    // Switches to the next larger or smaller height, and returns it as a level.
    int CycleHeight(bool grows);
    void SaveTabLogs() const;
    void ReattachTab(UISubChatHisWnd& floating);
    void AddWhisperTarget(const std::string& name);
    void SetWhisperTarget(const std::string& name);
    void TakeFocus();
    void SetTypedLine(const std::string& text);
    // Shows the input bar if it is hidden, with an empty line that has the focus. Hides the bar if it is
    // visible, unless it contains text. If the player's options don't allow hiding the bar, only empties the
    // line and gives it the focus.
    void ToggleInput();
    // Hides the input bar if it has the focus and the player's options allow hiding it. Returns whether it
    // did.
    bool HideFocusedInput();
    void LayoutInputBar();

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void Move(int x, int y) override;
    void StoreInfo() override;
    void SavePosition() override { StoreInfo(); }
    void SetShow(bool show) override;
    bool GetCustomBackground() const override { return true; }
    void DrawCustomBackground() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int, int) override {}
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;
    void OnTab(int tab) override { SelectTab(tab); }
    void OnResizerDragged(int direction, int width, int height) override;
    // Called when the player has chosen a name to whisper to. `names` contains the names in the list.
    void OnDropDownChosen(int row, const std::vector<std::string>& names);
    // Called when the player has chosen who receives the lines: everybody, the party or the guild.
    void OnDropDownChosen(int target) { SetTarget(target); }

private:
    // --- In new_chat_wnd.cpp
    void AddHeaderButtons();
    void AddInputBar();
    void SendLine();
    bool ResetMissingTarget();
    void OpenNameList();
    void OpenTargetList();
    void PlaceDropDown(UIWindow* list, int x) const;
    void SetTarget(int target);

    // --- In chat_wnd_layout.cpp
    void RestoreSavedLayout();
    void SetLevel(int level);
    void SetLevelForHeight(int height);  // Called while the player drags the upper edge of the window.
    void ShowHistory(bool show);
    void HideInput();
    void LayoutHeaderButtons();
    bool HasHistory() const { return m_level > 0; }

    // --- In chat_wnd_tabs.cpp
    void AddTab(const std::string& name);
    void RemoveTabControls(int index);
    void AddHistoryBox();
    void ShowCurrentHistory();
    void SelectTab(int index);
    void AddNewTab();
    void CloseTab();
    void DetachTab(bool isDragged);
    void RenameTab(int index, const std::string& name);
    int GetTabCount() const { return static_cast<int>(m_boxes.size()); }
    int GetMeanTabWidth() const;
    UIChatHisBox* GetCurrentHistory() const { return m_boxes.empty() ? nullptr : m_boxes[m_currentTab]; }

    int m_level = 0;
    int m_levelBefore = 0;  // The value of `m_level` before the history was hidden.
    bool m_isExpanded = true;
    int m_currentTab = 0;
    std::vector<UIChatHisBox*> m_boxes;  // One history for each tab.
    UITabControl* m_strip = nullptr;
    UIWindow* m_topHandle = nullptr;
    UIWindow* m_header[4] = {};  // The buttons on the right of the tabs, from right to left.
    struct Place {
        UIWindow* control;
        int x, fromBottom;
    };
    std::vector<Place> m_inputBar;
    UIChatEditCtrl* m_line = nullptr;
    UIWhisperEditCtrl* m_whisperTarget = nullptr;
    UIWindow* m_lastTextBox =
        nullptr;  // The text box that had the focus last: `m_line` or `m_whisperTarget`.
};
