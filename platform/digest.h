// Digests of bytes, to tell whether they were changed.
#pragma once

#include <array>
#include <cstdint>
#include <string_view>

namespace platform {

std::array<std::uint8_t, 16> Md5(std::string_view bytes);

}  // namespace platform
