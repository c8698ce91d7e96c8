// The news of the last patch, page by page. It remembers how far the player has read, and stays away once
// that was all, until there is other news.
#pragma once

#include <string>
#include <vector>

#include "ui/frame_window.h"

class UIScrollBar;
class UIStaticText;

class UINoticeWnd : public UIFrameWnd {
public:
    // Whether something in the notice file is still to be read. Without a file it leaves a stand-in. It is
    // shown once in a run: who comes back to the login has seen it.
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
        int start, end;  // lines; the end is the first line after it
    };

    void SplitPages(const std::string& text);
    void GoToPage(int page);
    int ScrollBy(int lines);  // gives what really moved
    void ShowPage();
    void SaveReadingPosition() const;
    int GetLastTopLine() const;  // that fills the window

    std::vector<std::string> m_lines;
    std::vector<Page> m_pages;
    int m_page = 0;
    int m_currentLine = 0;  // the first that is shown
    UIStaticText* m_labels[kLabels] = {};
    UIScrollBar* m_scrollBar = nullptr;
};
