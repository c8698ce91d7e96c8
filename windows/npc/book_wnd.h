// Shows a book page by page, or reads it aloud. To read aloud, the window is hidden, and the lines appear one
// after the other in the chat and at the top of the screen. Each character has a bookmark in each book.
#pragma once

#include <string>
#include <vector>

#include "ui/frame_window.h"

class UITextViewer;
class UITransBalloonText;

class UIBookWnd : public UIFrameWnd {
public:
    UIBookWnd() { m_isDraggedByTitleOnly = true; }
    ~UIBookWnd() override;
    void Open(const std::string& itemId, bool isReadAloud, int page = 0);  // Page 0 stands for the bookmark.

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;
    void OnRequest(RequestCall& call) override;

    void SayNextLineIfDue();  // Call this in every frame while the book is read aloud.

private:
    bool Load(const std::string& itemId);
    void ShowPage(int page);
    void TurnPage(int by);
    void ToggleReadingAloud(int page);
    void StopReading();
    void Close();
    void Say(const std::string& line);
    int GetValidPage(int page) const;
    int ReadBookmark() const;
    void SaveBookmark() const;

    UITextViewer* m_textList = nullptr;
    UIRef<UITransBalloonText> m_balloon;
    std::string m_bookId;  // The item id of the book.
    std::string m_bookName;
    std::vector<std::string> m_lines;
    int m_pageCount = 0;
    int m_page = 1;
    int m_nextLine = -1;
    std::uint32_t m_lastLineTime = 0;  // When the last line was read aloud, in milliseconds.
    bool m_reading = false;
    TextColor m_pageColor = kBlack;
};
