// What the game itself tells the player, in the chat window.
#pragma once

#include <cstdint>
#include <string>

#include "session/chat_line_kind.h"

inline constexpr std::uint32_t kReportColor = 0x64ffff;  // 0xBBGGRR, as all of these
inline constexpr std::uint32_t kGoldColor = 0x00ffff;
inline constexpr std::uint32_t kCyanColor = 0xffff00;  // good news
inline constexpr std::uint32_t kRefusalColor = 0x0000ff;

// Makes the chat window show its last lines, too.
void Report(const std::string& text, std::uint32_t color = kReportColor, ChatLineKind kind = kGeneralLine);
