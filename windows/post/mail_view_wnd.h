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

// Returns the text of a mail, which has one of two formats. If the first byte is the number of bytes that
// follow, these bytes are the text. Mails from `UIMailListWnd` are like this.
//
// Otherwise, the text is split into up to 14 pieces, each after a byte with its length. If this byte is 35,
// it stands for a line break, and no piece follows it.
std::string DecodeMailText(std::string_view bytes);
