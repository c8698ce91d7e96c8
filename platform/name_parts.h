// Names of files in parts. Only platform/ includes it.
#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace platform {

// The parts of a name, with "." and ".." carried out; nothing when it leaves its folder.
inline std::optional<std::vector<std::string>> SplitName(const std::string& name) {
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
