// The chat: its lines by kind in up to ten tabs, and below them the entries for a line and for whom it is
// whispered to. Tabs can be taken out of the window (`UISubChatHisWnd`) and put back.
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

// Level 0 shows the entries alone; each level above it makes room for a line more.
class UINewChatWnd : public UIFrameWnd {
public:
    UINewChatWnd();
    ~UINewChatWnd() override;  // keeps the tabs for the next start

    static void Arrange(UIWindowRect& rect);             // as the settings have it
    static void OnOpened(UIWindow& window, bool isNew);  // opens the floating tabs with it

    void AddLine(const std::string& text, TextColor color, ChatLineKind kind, std::string speaker);
    void ShowHistoryUnlessHidden();  // if there is none, and the player hasn't hidden them
    int CycleHeight(bool grows);     // gives the new one
    void SaveTabLogs() const;
    void ReattachTab(UISubChatHisWnd& floating);
    void AddWhisperTarget(const std::string& name);
    void SetWhisperTarget(const std::string& name);
    void TakeFocus();
    void SetTypedLine(const std::string& text);
    void ToggleInput();
    bool HideFocusedInput();  // false: the player isn't there, or it stays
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
    void OnDropDownChosen(int row, const std::vector<std::string>& names);  // of `OpenNameList`
    void OnDropDownChosen(int target) { SetTarget(target); }                // of `OpenTargetList`

private:
    // new_chat_wnd.cpp
    void AddHeaderButtons();
    void AddInputBar();
    void SendLine();
    bool ResetMissingTarget();
    void OpenNameList();
    void OpenTargetList();
    void PlaceDropDown(UIWindow* list, int x) const;
    void SetTarget(int target);

    // chat_wnd_layout.cpp
    void RestoreSavedLayout();
    void SetLevel(int level);
    void SetLevelForHeight(int height);  // that the player dragged the upper edge to
    void ShowHistory(bool show);
    void HideInput();
    void LayoutHeaderButtons();
    bool HasHistory() const { return m_level > 0; }

    // chat_wnd_tabs.cpp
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
    int m_levelBefore = 0;  // the history was hidden
    bool m_isExpanded = true;
    int m_currentTab = 0;
    std::vector<UIChatHisBox*> m_boxes;  // one a tab
    UITabControl* m_strip = nullptr;
    UIWindow* m_topHandle = nullptr;
    UIWindow* m_header[4] = {};  // buttons, from the right
    struct Place {
        UIWindow* control;
        int x, fromBottom;
    };
    std::vector<Place> m_inputBar;
    UIChatEditCtrl* m_line = nullptr;
    UIWhisperEditCtrl* m_partner = nullptr;
    UIWindow* m_entry = nullptr;  // of the two, that had the focus last
};
