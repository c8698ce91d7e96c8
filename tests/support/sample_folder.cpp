#include "tests/support/sample_folder.h"

#include <filesystem>

std::string SampleFolder() { return SAMPLE_FOLDER; }

void CopySampleGame(const std::string& folder) {
    std::filesystem::copy(SampleFolder(), folder, std::filesystem::copy_options::recursive);
}
