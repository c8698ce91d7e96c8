// The icon that task bars show for the program.
#pragma once

#include <cstdint>
#include <vector>

inline constexpr int kWindowIconSize = 64;
std::vector<std::uint32_t> DrawWindowIcon();  // Returns ARGB pixels, beginning with the top row.
