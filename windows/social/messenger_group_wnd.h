// The messenger: the player's friends, or his party with its members' health, and what can be done about
// each.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "session/party.h"
#include "ui/frame_window.h"
#include "ui/menu_window.h"
#include "ui/shown.h"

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
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    void OnRequest(RequestCall& call) override;
    void OnMenu(int command, const PartyMemberInfo& member);

protected:
    void OnResize() override;

private:
    struct Row {
        PartyMemberInfo member;
        int hp = 0, maxHp = 0;
        bool isInSight = false;  // then his points are known
    };

    void AddTabs();
    void AddActions();
    void PlaceControls();
    const MemberList& GetPeople() const;  // of the tab
    void Refresh();
    void LookForMembers();  // who of them is in sight
    std::string GetTitle() const;

    // --- Rows
    int GetShownRows() const;
    int ScrollTo(int firstRow);  // gives what really moved
    bool SelectAt(int x, int y);
    const Row* Selected() const;  // null: none
    std::string GetLabel(const Row& row) const;
    void DrawRow(int index, int y);
    void SetHp(int accountId, int hp, int maxHp);

    // --- What is done about the chosen one (messenger_acts.cpp)
    void Act(int id);
    void OpenMenu();
    void ToggleSettings();
    UIWindow* Settings() const;  // of the tab; null: not open
    void PlaceSettings();

    int m_tab = kParty;
    Shown<int, std::uint32_t, std::string> m_shown;  // the tab, its list and the party's name
    Shown<int, int> m_ownHp;                         // and the most
    std::vector<Row> m_rows;
    int m_selected = -1;  // nobody, as soon as the rows change
    int m_firstRow = 0;
    std::array<UIRadioBtn*, 2> m_tabs{};
    std::array<UIBitmapButton*, 7> m_actions{};
    UIScrollBar* m_scrollBar = nullptr;
};
