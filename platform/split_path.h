// Splits the name of a file into its parts. Only platform/ includes this file.
#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace platform {

// Returns the parts of a name, with "." and ".." resolved. Returns nothing if the name leads out of its
// folder.
inline std::optional<std::vector<std::string>> SplitPath(const std::string& name) {
    if (name.starts_with('/') || name.starts_with('\\')) return std::nullopt;
    if (name.find(':') != std::string::npos || name.find('\0') != std::string::npos) return std::nullopt;
    std::vector<std::string> parts;
    for (std::size_t begin = 0; begin <= name.size();) {
        const std::size_t end = std::min(name.find_first_of("\\/", begin), name.size());
        const std::string part = name.substr(begin, end - begin);
        begin = end + 1;
        if (part.empty() || part == ".") continue;
        if (part != "..") {
            parts.push_back(part);
        } else if (parts.empty()) {
            return std::nullopt;
        } else {
            parts.pop_back();
        }
    }
    return parts;
}

}  // namespace platform
