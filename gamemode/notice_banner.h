// A notice of the service in the upper middle of the screen. It stays for 20 seconds after it was shown last.
#pragma once

#include <cstdint>
#include <string>

#include "ui/balloon_text.h"

class NoticeBanner {
public:
    void Show(const std::string& text, std::uint32_t color = 0x62b0ff);  // 0xBBGGRR
    void Process();                                                      // once a frame
    void Clear();

private:
    UIRef<UITransBalloonText> m_balloon;
    std::uint32_t m_time = 0;
};
