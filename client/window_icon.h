// The picture by which task bars show the program.
#pragma once

#include <cstdint>
#include <vector>

inline constexpr int kWindowIconSize = 64;
std::vector<std::uint32_t> DrawWindowIcon();  // ARGB, the top row first
