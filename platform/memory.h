// How much memory the machine has.
#pragma once

#include <cstdint>

namespace platform {

std::uint64_t TotalMemory();  // bytes

}  // namespace platform
