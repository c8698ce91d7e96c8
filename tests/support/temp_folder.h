// A temporary client folder for one test. It is deleted with its content at the end of the test.
#pragma once

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <string>
#include <system_error>

#include "platform/files.h"

class TempFolder {
public:
    TempFolder() {
        std::string path = std::filesystem::temp_directory_path() / "client-XXXXXX";
        if (mkdtemp(path.data()) == nullptr)
            throw std::system_error(errno, std::generic_category(), "Can't create the folder " + path);
        m_path = path;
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
