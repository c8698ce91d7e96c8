// Creates an empty folder and writes files into it.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform {

// Letter case doesn't matter in file names, so "a.bmp" replaces "A.BMP". This class remembers the names that
// it has written, because searching the folder on disk for each new name would take too long.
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
