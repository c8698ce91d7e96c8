// Shows a received mail with its attachments. A click on the attachments takes them.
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
    void SetAttachmentHighlighted(bool isHighlighted);

    UIChatHisBox3* m_text = nullptr;
    ChangeDetector<int, int, std::uint32_t> m_shown;  // The id of the mail, its item and its money.
    bool m_isHighlighted = false;                     // Whether the box with the attachments is highlighted.
};

// Returns the text of a mail. `bytes` has one of two formats: one byte with the length of the text and then
// the text, as `UIMailListWnd` sends it, or up to 14 pieces, each with its length before it. A piece with the
// length 35 is a line break.
std::string DecodeMailText(std::string_view bytes);
