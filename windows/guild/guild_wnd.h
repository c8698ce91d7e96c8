// The base of all pages of the guild's window. Each page is a window of its own, and only one is open at a
// time. A click on a tab closes the page and opens another one in the same position.
#pragma once

#include "ui/change_detector.h"
#include "ui/controls/table.h"
#include "ui/frame_window.h"

// `MakeGuildTableLook` describes a table that fills a page. `MakeGuildColumn` describes a column whose
// heading and texts have the same x and width.
constexpr UITableLook MakeGuildTableLook(std::span<const UIColumn> columns, int rowHeight, int rows,
                                         bool wrapsTexts = false) {
    constexpr int kTop = 5;
    return {.columns = columns,
            .rowHeight = rowHeight,
            .rows = rows,
            .headingTop = kTop,
            .top = kTop + rowHeight,
            .hasGrid = true,
            .wrapsTexts = wrapsTexts,
            .isSelectable = true};
}
constexpr UIColumn MakeGuildColumn(TextId heading, int x, int width) {
    return {heading, {x, width, 2}, {x, width, 2}};
}

class UIGuildWnd : public UIFrameWnd {
public:
    // `RequestPage` sends these numbers to the server, which uses the same ones up to `kExpulsions`. For the
    // server, page 5 is `kAllGuilds`. `kNotice` is never requested.
    enum Page { kInfo, kMembers, kPositions, kSkills, kExpulsions, kNotice, kAllGuilds };

    int GetTabIndex() const { return m_page; }

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;  // Draws the frame with the tabs.
    void OnLBtnDown(int x, int y) override;
    void OnWheel(int delta) override;
    void StoreInfo() override;
    void OnDestroy() override;

protected:
    explicit UIGuildWnd(Page page) : m_page(page) { m_isDraggedByTitleOnly = true; }

    virtual void Refresh();  // Called when the guild's data have changed, and once after the page was opened.

    // Requests the guild's general information if it isn't known yet.
    static void RequestGuildInfo();
    static void RequestPage(int page);
    void PlaceDropDown(UIWindow* list, int x, int y) const;  // x and y are relative to this window.

    // --- For pages with a table
    void AddTable(UITableSource& rows, const UITableLook& look, int barTop = 22, int barLength = 230);
    int GetRowTop(int row) const { return m_table->Y() + m_table->GetRowTop(row); }

    // Moves the control and shows or hides it. `control` may be null.
    static void MoveAndShow(UIWindow* control, bool isShown, int x, int y);
    void ShowOkButton(UIWindow* button, bool isShown);  // Enter presses the button only while it is shown.

    UITable* m_table = nullptr;  // Null if the page has no table.

private:
    void SelectPage(int page);
    void DrawTabs();

    const Page m_page;
    ChangeDetector<std::uint32_t> m_shown;  // The revision of the guild's data.
};
