// What the chat says about items.
#pragma once

#include <cstdint>
#include <string>

// Colours of chat lines (0xBBGGRR)
inline constexpr std::uint32_t kItemRed = 0x0000ff;
inline constexpr std::uint32_t kItemBlue = 0xffff00;  // good news
inline constexpr std::uint32_t kItemYellow = 0x00ffff;

// A line that the player should see: the chat makes room for it.
void TellItemNews(const std::string& text, std::uint32_t color, int kind = 0);
// The same, and a copy among the notices.
void TellItemNotice(const std::string& text, std::uint32_t color);
std::string NameItem(int itemId);
