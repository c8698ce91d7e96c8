// A chat tab that the player took out of the chat window, and the strip of two marks at that window's corner.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIBitmapButton;
class UIChatHisBox;
class UIEditCtrl;

// It knows its tab by the index in the session's list of floating ones; two of these windows have fixed ids
// and no tab. Dropped on the chat window, it becomes a tab of it again.
class UISubChatHisWnd : public UIFrameWnd {
public:
    void ShowTab(int index);
    int GetIndex() const { return m_index; }       // -1: none
    void SetIndex(int index) { m_index = index; }  // one before it was closed
    const std::string& GetTitle() const { return m_title; }
    UIChatHisBox& GetHistory() const { return *m_history; }
    void AddLine(const std::string& text, TextColor color, const std::string& speaker);

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void Move(int x, int y) override;
    void OnResize() override;
    bool GetCustomBackground() const override { return true; }
    void DrawCustomBackground() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnUp(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;
    void OnResizerDragged(int direction, int width, int height) override;

private:
    void SetTitle(const std::string& title);
    void ApplyTypedTitle();
    void SaveRectToTab() const;  // for the next start
    bool IsOverChat() const;
    void ReattachToChat();

    int m_index = -1;
    std::string m_title;
    int m_titleWidth = 25;
    UIChatHisBox* m_history = nullptr;
    UIBitmapButton* m_header[3] = {};  // from the right
    UIEditCtrl* m_titleEntry = nullptr;
};

class UISubChatMiniWnd : public UIFrameWnd {
public:
    void AlignToCorner(int x, int y) { Move(x, y - m_height); }  // a lower right corner

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
};
