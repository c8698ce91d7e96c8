// A banner for notices in the upper centre of the screen. Each notice stays for 20 seconds, unless a newer
// one replaces it.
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
    // Does nothing while another notice is shown.
    void ShowReminder(const std::string& text);
    void Process();  // Call this once per frame.
    void Clear();

private:
    UITransBalloonText& Prepare();
    void Place() const;

    UIRef<UITransBalloonText> m_balloon;
    std::uint32_t m_time = 0;
    bool m_isReminder = false;
};
