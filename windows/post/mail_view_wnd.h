// A mail that the player reads: its text, and what is attached to it. A click on that takes it.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "ui/change_detector.h"
#include "ui/frame_window.h"

class UIChatHisBox3;

class UIMailViewWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnRBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override;
    void OnMouseShape(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void ShowText(std::string_view text);
    void SetAttachmentHighlighted(bool isLit);

    UIChatHisBox3* m_text = nullptr;
    ChangeDetector<int, int, std::uint32_t> m_shown;  // the mail, and what is attached
    bool m_isLit = false;                             // the box of what is attached
};

// Texts come as the form sends them (their length in a byte, then the letters) or as up to 14 pieces, each
// with its length before it; 35 stands for a line's end.
std::string DecodeMailText(std::string_view bytes);
