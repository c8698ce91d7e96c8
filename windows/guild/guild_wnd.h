// The pages of the guild's window. One is open at a time: the row of tabs above them closes it and opens
// another in its place.
#pragma once

#include "ui/change_detector.h"
#include "ui/controls/table.h"
#include "ui/frame_window.h"

// A list that fills a page: its look, and a column whose texts stand below their heading.
constexpr UITableLook MakeGuildTableLook(std::span<const UIColumn> columns, int pitch, int rows,
                                         bool wrapsTexts = false) {
    constexpr int kTop = 5;
    return {.columns = columns,
            .pitch = pitch,
            .rows = rows,
            .headingTop = kTop,
            .top = kTop + pitch,
            .hasGrid = true,
            .wrapsTexts = wrapsTexts,
            .isSelectable = true};
}
constexpr UIColumn MakeGuildColumn(TextId heading, int x, int width) {
    return {heading, {x, width, 2}, {x, width, 2}};
}

class UIGuildWnd : public UIFrameWnd {
public:
    // The server numbers them alike, as far as it has them: its page 5 is the list of all guilds.
    enum Page { kInfo, kMembers, kPositions, kSkills, kExpulsions, kNotice, kAllGuilds };

    int GetTabIndex() const { return m_page; }

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;  // the frame with its tabs
    void OnLBtnDown(int x, int y) override;
    void OnWheel(int delta) override;
    void StoreInfo() override;
    void OnDestroy() override;

protected:
    explicit UIGuildWnd(Page page) : m_page(page) { m_isHeldByTitle = true; }

    virtual void Refresh();  // the guild has changed; at first, too

    // The guild's record is asked for only while it isn't known.
    static void RequestGuildInfo();
    static void RequestPage(int page);
    void PlaceDropDown(UIWindow* list, int x, int y) const;  // at a place in the window

    // For pages that are a list
    void AddTable(UITableSource& rows, const UITableLook& look, int barTop = 22, int barLength = 230);
    int GetRowTop(int row) const { return m_table->Y() + m_table->GetRowTop(row); }

    // Buttons that come and go.
    static void MoveAndShow(UIWindow* control, bool isShown, int x, int y);
    void ShowOkButton(UIWindow* button, bool isShown);  // Enter presses it only then

    UITable* m_table = nullptr;  // null: the page has none

private:
    void SelectPage(int page);
    void DrawTabs();

    const Page m_page;
    ChangeDetector<std::uint32_t> m_shown;  // the guild
};
