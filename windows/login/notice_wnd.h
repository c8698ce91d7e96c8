// Shows the notice of the last patch, page by page. It saves how far the player has read. Once everything has
// been read, it doesn't open again until there is another notice.
#pragma once

#include <string>
#include <vector>

#include "ui/frame_window.h"

class UIScrollBar;
class UIStaticText;

class UINoticeWnd : public UIFrameWnd {
public:
    // Returns whether the notice contains something that the player hasn't read yet. Creates the notice file
    // if it doesn't exist. After the window was shown once, this always returns false, so it doesn't open
    // again when the player returns to the login.
    static bool HasNotices();
    static bool s_wasShown;

    UINoticeWnd();
    void OnCreate(int width, int height) override;
    void OnDestroy() override;
    void OnDraw() override;
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override { return ScrollBy(scroll.steps); }

private:
    static constexpr int kLabels = 19;

    struct Page {
        int start, end;  // Indices into `m_lines`. `end` is the first line after the page.
    };

    void SplitPages(const std::string& text);
    void GoToPage(int page);
    int ScrollBy(int lines);  // Returns by how many lines the text has really moved.
    void ShowPage();
    void SaveReadingPosition() const;
    int GetLastTopLine() const;  // Returns the first line to show when the page is scrolled to its end.

    std::vector<std::string> m_lines;
    std::vector<Page> m_pages;
    int m_page = 0;
    int m_currentLine = 0;  // The first visible line.
    UIStaticText* m_labels[kLabels] = {};
    UIScrollBar* m_scrollBar = nullptr;
};
