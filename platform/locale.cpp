/*
 * Takes the first of three environment variables that is set and not empty, and cuts off its
 * encoding and modifier.
 */
#include "platform/locale.h"

#include <cstdlib>
#include <string_view>

namespace platform {

std::string UserLocale() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (value == nullptr || *value == '\0') continue;
        const std::string_view name(value);
        if (name.starts_with("C") || name == "POSIX") break;
        // "tr_TR.UTF-8" gives "tr_TR".
        return std::string(name.substr(0, name.find_first_of(".@")));
    }
    return "en";
}

}  // namespace platform
