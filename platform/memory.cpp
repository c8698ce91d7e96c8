/*
 * Multiplies the machine's page count by the page size, both widened first.
 */
#include "platform/memory.h"

#include <unistd.h>

namespace platform {

std::uint64_t TotalMemory() {
    return static_cast<std::uint64_t>(sysconf(_SC_PHYS_PAGES)) *
           static_cast<std::uint64_t>(sysconf(_SC_PAGESIZE));
}

}  // namespace platform
