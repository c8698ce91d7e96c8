/*
 * Replaces a folder on disk with an empty one and fills it with files, whose names are matched
 * without regard to letter case.
 */
#include "platform/new_folder.h"

#include <sys/stat.h>

#include "platform/files.h"
#include "platform/letter_case.h"
#include "platform/split_path.h"

namespace platform {

NewFolder::NewFolder(std::string_view name) {
    DeleteDirectoryTree(name);
    if (CreateFolder(name)) m_path = *ResolvePath(name);
}

bool NewFolder::Write(std::string_view name, std::span<const std::uint8_t> bytes) {
    const auto parts = SplitPath(NameToUtf8(name));
    if (m_path.empty() || !parts || parts->empty()) return false;
    std::string path = m_path, key;
    for (const std::string& part : *parts) {
        if (path != m_path) mkdir(path.c_str(), 0777);
        key += '/' + Lowered(part);
        // The first spelling wins: after "Data/A.bmp", the name "data/a.bmp" leads to the same
        // path, because `try_emplace` keeps an existing entry.
        path = m_realPaths.try_emplace(key, path + '/' + part).first->second;
    }
    OutputFile file;
    return file.CreateAtPath(path) && file.Write(bytes.data(), bytes.size()) && file.Close();
}

}  // namespace platform
