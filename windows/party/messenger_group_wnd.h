// The messenger: the player's friends, or his party with its members' health, and what can be done about
// each.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "session/party/party.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "ui/menu_window.h"

class UIBitmapButton;
class UIRadioBtn;
class UIScrollBar;

class UIMessengerGroupWnd : public UIFrameWnd {
public:
    enum Tab { kFriends = 0, kParty = 1 };

    static bool MayOpen();  // a recording may hold no party
    void ChooseTab(int tab);

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void Move(int x, int y) override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnRBtnUp(int x, int y) override;
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override;
    void OnResizerDragged(int direction, int width, int height) override;
    void OnRequest(RequestCall& call) override;
    void OnMenu(int command, const PartyMemberInfo& member);

protected:
    void OnResize() override;

private:
    void AddTabs();
    void AddActionButtons();
    void PlaceControls();
    const MemberList& GetMembers() const;  // of the tab
    void Refresh();
    Health GetHealth(const PartyMemberInfo& member) const;  // 0 at most: it isn't known
    std::string GetTitle() const;

    // --- Rows
    int GetShownRows() const;
    int ScrollTo(int firstRow);  // gives what really moved
    bool SelectAt(int x, int y);
    const PartyMemberInfo* GetSelected() const;  // null: none
    std::string GetLabel(const PartyMemberInfo& member) const;
    void DrawRow(int index, int y);

    // --- What is done about the chosen one (messenger_acts.cpp)
    void PerformAction(int id);
    void OpenMenu();
    void ToggleSettingsWindow();
    UIWindow* GetSettingsWindow() const;  // of the tab; null: not open
    void PlaceSettingsWindow();

    int m_tab = kParty;
    ChangeDetector<int, std::uint32_t, std::string> m_shown;  // the tab, its list and the party's name
    ChangeDetector<std::vector<Health>> m_shownHealth;        // of each row
    std::vector<PartyMemberInfo> m_rows;
    int m_selected = -1;  // nobody, as soon as the rows change
    int m_firstRow = 0;
    std::array<UIRadioBtn*, 2> m_tabs{};
    std::array<UIBitmapButton*, 7> m_actions{};
    UIScrollBar* m_scrollBar = nullptr;
};
