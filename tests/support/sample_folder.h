// The sample game in a folder of a test's own. It was made together with the tests: making it anew takes a
// while with the sanitizers.
#pragma once

#include <filesystem>
#include <string>

inline void CopySampleGame(const std::string& folder) {
    std::filesystem::copy(SAMPLE_FOLDER, folder, std::filesystem::copy_options::recursive);
}
