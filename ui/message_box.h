// The message box, which shows a text or question and waits for the player's answer.
#pragma once

#include <string>
#include <vector>

#include "ui/frame_window.h"
#include "ui/window_mgr.h"

class UIMessageBoxWnd : public UIFrameWnd {
public:
    // After `autoCloseMs` milliseconds, the box closes as if the player had pressed Escape. 0 means never.
    UIMessageBoxWnd(const std::string& text, BoxType type, std::uint32_t autoCloseMs,
                    const std::string& title);

    static constexpr int kWidth = 280;
    int GetNeededHeight() const;
    const std::string& GetText() const { return m_text; }

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    std::string m_text;
    std::vector<std::string> m_lines;
    std::string m_title;
    BoxType m_type;
    std::uint32_t m_openTime;
    std::uint32_t m_autoCloseMs;
};
