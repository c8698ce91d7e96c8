/*
 * Takes the folder's path from `SAMPLE_FOLDER` and copies the folder with all its subfolders.
 */
#include "tests/support/sample_folder.h"

#include <filesystem>

std::string GetSampleFolder() { return std::filesystem::path(SAMPLE_FOLDER).string(); }

void CopySampleGame(const std::string& folder) {
    std::filesystem::copy(GetSampleFolder(), folder, std::filesystem::copy_options::recursive);
}
