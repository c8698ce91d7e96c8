// A floating chat tab, which the player has moved out of the chat window, and a small window with two
// buttons.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIBitmapButton;
class UIChatHisBox;
class UIEditCtrl;

// The window of a floating tab. `m_index` is the index of the tab in the session's list of floating tabs
// (`tabsOff`). If the player drops the window on the chat window, the tab moves back into the chat window.
//
// The windows with the ids `kSubChatHisWnd1` and `kSubChatHisWnd2` are of this class, too, but belong to no
// tab. Nothing opens them at present.
class UISubChatHisWnd : public UIFrameWnd {
public:
    void ShowTab(int index);
    int GetIndex() const { return m_index; }  // Returns -1 if the window has no tab.
    // Call this if a tab with a smaller index was closed.
    void SetIndex(int index) { m_index = index; }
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
    void SaveRectToTab() const;  // Saves the position and size for the next start of the game.
    bool IsOverChat() const;
    void ReattachToChat();

    int m_index = -1;
    std::string m_title;
    int m_titleWidth = 25;
    UIChatHisBox* m_history = nullptr;
    UIBitmapButton* m_header[3] = {};  // The buttons, from right to left.
    UIEditCtrl* m_titleBox = nullptr;
};

// Two buttons beside the chat window. A click switches a button on or off, which is saved but has no other
// effect. Nothing opens this window at present.
class UISubChatMiniWnd : public UIFrameWnd {
public:
    // Places the window to the right of the chat window, whose lower right corner is at (x, y).
    void AlignToCorner(int x, int y) { Move(x, y - m_height); }

    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
};
