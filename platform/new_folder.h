// Creates an empty folder and writes files into it.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform {

// Remembers all names that it has written. On disk, each name would have to be compared with all earlier
// ones.
class NewFolder {
public:
    explicit NewFolder(std::string_view name);  // Deletes an existing folder of that name.
    // Creates the missing folders of `name`. Returns false if the name leads out of this folder, or if the
    // file can't be written.
    bool Write(std::string_view name, std::span<const std::uint8_t> bytes);

private:
    std::string m_path;  // Path on disk. Empty if the folder can't be created.
    std::unordered_map<std::string, std::string> m_realPaths;  // By names in lower case.
};

}  // namespace platform
