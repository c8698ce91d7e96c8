// The pages of the guild's window. One is open at a time: the row of tabs above them closes it and opens
// another in its place.
#pragma once

#include <string>
#include <vector>

#include "ui/frame_window.h"
#include "ui/menu_window.h"

class UIGuildWnd : public UIFrameWnd {
public:
    // The server numbers them alike, as far as it has them: its page 5 is the list of all guilds.
    enum Page { kInfo, kMembers, kPositions, kSkills, kExpulsions, kNotice, kAllGuilds };

    int GetTabIndex() const { return m_page; }

    void OnCreate(int width, int height) override;
    void OnDraw() override;  // the frame with its tabs
    void OnLBtnDown(int x, int y) override;
    void StoreInfo() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

protected:
    explicit UIGuildWnd(Page page) : m_page(page) { m_isHeldByTitle = true; }

    // The guild's record is asked for only while it isn't known.
    static void AskForRecord();
    static void AskForPage(int page);
    // Beside the cursor; an empty one closes the last. What is chosen comes to `ChooseEntry`.
    void OpenMenu(std::vector<MenuItem> items);
    virtual void ChooseEntry(int /*command*/) {}
    // A drop-down list at a place in the window. The answer is `kUIComboBoxSelected`.
    void OpenList(const std::vector<std::string>& entries, int x, int y, int width, int maxHeight);
    // Buttons that come and go.
    static void Place(UIWindow* control, bool isShown, int x, int y);
    void ShowOkButton(UIWindow* button, bool isShown);  // Enter presses it only then

private:
    void SelectPage(int page);
    void DrawTabs();

    const Page m_page;
    std::vector<MenuItem> m_menu;
};
