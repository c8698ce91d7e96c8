// A client folder of a test's own, deleted with all it holds.
#pragma once

#include <filesystem>
#include <string>

#include "platform/files.h"

class TempFolder {
public:
    TempFolder() {
        std::string path = std::filesystem::temp_directory_path() / "client-XXXXXX";
        m_path = mkdtemp(path.data());
        platform::SetClientFolder(m_path);
    }
    ~TempFolder() {
        platform::SetClientFolder("");
        std::filesystem::remove_all(m_path);
    }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    const std::string& Path() const { return m_path; }

private:
    std::string m_path;
};
