// Hashes of bytes, to find out whether the bytes were changed.
#pragma once

#include <array>
#include <cstdint>
#include <string_view>

namespace platform {

std::array<std::uint8_t, 16> Md5(std::string_view bytes);

}  // namespace platform
