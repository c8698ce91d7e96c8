// A temporary client folder for one test. It also removes what earlier tests have loaded or set, and collects
// the error messages that the test causes.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/file.h"
#include "sample/writers/pak_writer.h"
#include "tests/support/temp_folder.h"

class TempClientFolder {
public:
    TempClientFolder();
    ~TempClientFolder();

    // The name is a path in the data folder.
    void Write(const std::string& name, std::string_view bytes);
    bool AddPak(const char* name, const CPakWriter& archive, std::uint32_t version = 0x200);
    static std::vector<std::string>& Errors();

private:
    TempFolder m_folder;
};
