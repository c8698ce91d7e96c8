// A client folder of a test's own with the file manager empty, and the error texts that a test causes.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/error_msg.h"
#include "core/file.h"
#include "core/pak_writer.h"
#include "tests/support/temp_folder.h"

class ClientFolder {
public:
    ClientFolder() {
        Errors().clear();
        SetErrorBox([](const std::string& text) {
            Errors().push_back(text);
            return 1;
        });
        g_fileMgr.RemoveAllPaks();
    }
    ~ClientFolder() {
        g_fileMgr.RemoveAllPaks();
        SetErrorBox(nullptr);
    }

    // Below the data folder.
    void Write(const std::string& name, std::string_view bytes) {
        platform::WriteWholeFile("data\\" + name, bytes);
    }
    bool AddPak(const char* name, const CPakWriter& archive, std::uint32_t version = 0x200) {
        platform::WriteWholeFile(name, archive.Build(version));
        return g_fileMgr.AddPak(name);
    }
    static std::vector<std::string>& Errors() {
        static std::vector<std::string> errors;
        return errors;
    }

private:
    TempFolder m_folder;
};
