// A conversation with one other player. Each partner has a separate window.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIChatEditCtrl;
class UIChatHisBox;

// A right click opens a menu, in which the player can save the conversation or add the partner as a friend.
class UIWhisperWnd : public UIFrameWnd {
public:
    // `note` tells who the partner is, for example a member of the guild. It may be empty.
    void SetPartner(const std::string& name, const std::string& note);
    const std::string& GetPartner() const { return m_partner; }
    void AddLine(const std::string& text, bool isOwn);

    void OnCreate(int width, int height) override;
    void OnResize() override;
    void OnDraw() override;
    void OnRBtnUp(int x, int y) override;
    void OnMenu(int command);
    bool GetCustomBackground() const override { return true; }
    void DrawCustomBackground() override;
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;
    int GetReplayKey() const override;  // A hash of the partner's name.

private:
    void SendLine();
    void SaveLog() const;

    std::string m_partner;
    std::string m_title;
    UIChatEditCtrl* m_line = nullptr;
    UIChatHisBox* m_history = nullptr;
};
