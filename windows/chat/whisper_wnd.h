// A talk with one partner. Each partner has a window of his own.
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIChatEditCtrl;
class UIChatHisBox;

// A right click saves the talk or makes a friend.
class UIWhisperWnd : public UIFrameWnd {
public:
    void SetPartner(const std::string& name, const std::string& note);  // on who that is; may be empty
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

private:
    void SendLine();
    void SaveLog() const;

    std::string m_partner;
    std::string m_title;
    UIChatEditCtrl* m_line = nullptr;
    UIChatHisBox* m_history = nullptr;
};
