// A folder that is made anew and filled at once.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform {

// Knows its names by itself: on the disk each would have to be looked up among all that came before.
class NewFolder {
public:
    explicit NewFolder(std::string_view name);  // what stood there is deleted
    // Makes the folders that the name has. False when it leaves this one, or the disk refuses.
    bool Write(std::string_view name, std::span<const std::uint8_t> bytes);

private:
    std::string m_path;                                        // on the disk; empty when it can't be made
    std::unordered_map<std::string, std::string> m_realPaths;  // by their names in small letters
};

}  // namespace platform
