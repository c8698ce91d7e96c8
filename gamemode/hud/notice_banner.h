// A notice of the service in the upper middle of the screen. It stays for 20 seconds after it was shown last.
#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "render/text_color.h"
#include "ui/controls/balloon_text.h"

class NoticeBanner {
public:
    void Show(const std::string& text, TextColor color = Rgb(255, 0xb0, 0x62), int textSize = 12);
    void Show(std::span<const std::string> lines, TextColor color);
    void ShowReminder(const std::string& text);  // unless another notice stands there
    void Process();                              // once a frame
    void Clear();

private:
    UITransBalloonText& Prepare();
    void Place() const;

    UIRef<UITransBalloonText> m_balloon;
    std::uint32_t m_time = 0;
    bool m_isReminder = false;
};
