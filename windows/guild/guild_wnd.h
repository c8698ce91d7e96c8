// The pages of the guild's window. One is open at a time: the row of tabs above them closes it and opens
// another in its place.
#pragma once

#include "ui/frame_window.h"
#include "ui/shown.h"

class UIGuildWnd : public UIFrameWnd {
public:
    // The server numbers them alike, as far as it has them: its page 5 is the list of all guilds.
    enum Page { kInfo, kMembers, kPositions, kSkills, kExpulsions, kNotice, kAllGuilds };

    int GetTabIndex() const { return m_page; }

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;  // the frame with its tabs
    void OnLBtnDown(int x, int y) override;
    void StoreInfo() override;

protected:
    explicit UIGuildWnd(Page page) : m_page(page) { m_isHeldByTitle = true; }

    virtual void Refresh() { InvalidateAll(); }  // the guild has changed; at first, too

    // The guild's record is asked for only while it isn't known.
    static void AskForRecord();
    static void AskForPage(int page);
    void PlaceDropDown(UIWindow* list, int x, int y) const;  // at a place in the window
    // Buttons that come and go.
    static void Place(UIWindow* control, bool isShown, int x, int y);
    void ShowOkButton(UIWindow* button, bool isShown);  // Enter presses it only then

private:
    void SelectPage(int page);
    void DrawTabs();

    const Page m_page;
    Shown<std::uint32_t> m_shown;  // the guild
};
