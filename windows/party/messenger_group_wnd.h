// The messenger. One tab lists the player's friends, the other one the party with the health of its members.
// Buttons and a menu offer actions for the selected friend or member.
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

    static bool MayOpen();  // Returns false while a recording is played that doesn't contain the party.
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
    const MemberList& GetMembers() const;  // Returns the list of the current tab.
    void Refresh();
    // Returns a member's HP and maximum HP. If the maximum is 0, they aren't known.
    Health GetHealth(const PartyMemberInfo& member) const;
    std::string GetTitle() const;

    // --- Rows
    int GetShownRows() const;
    int ScrollTo(int firstRow);  // Returns by how many rows the list has really moved.
    bool SelectAt(int x, int y);
    const PartyMemberInfo* GetSelected() const;  // Returns null if nobody is selected.
    std::string GetLabel(const PartyMemberInfo& member) const;
    void DrawRow(int index, int y);

    // --- Actions on the selected member (messenger_actions.cpp)
    void PerformAction(int id);
    void OpenMenu();
    void ToggleSettingsWindow();
    // Returns the settings window of the current tab, or null if it isn't open.
    UIWindow* GetSettingsWindow() const;
    void PlaceSettingsWindow();

    int m_tab = kParty;
    // The tab, the revision of its list, and the party's name.
    ChangeDetector<int, std::uint32_t, std::string> m_shown;
    ChangeDetector<std::vector<Health>> m_shownHealth;  // The health in each row.
    std::vector<PartyMemberInfo> m_rows;
    int m_selected = -1;  // Reset to -1 whenever the rows change.
    int m_firstRow = 0;
    std::array<UIRadioBtn*, 2> m_tabs{};
    std::array<UIBitmapButton*, 7> m_actions{};
    UIScrollBar* m_scrollBar = nullptr;
};
