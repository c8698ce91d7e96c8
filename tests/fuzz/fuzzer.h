// Reads damaged files for some seconds. No reader may crash, hang, or allocate memory without a limit. A file
// that causes this is saved as "finding.<extension>". Copy it into the folder tests/fuzz/findings, and every
// later run begins with it.
//
//   PROGRAM SECONDS [SEED]
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tests/support/client_folder.h"

struct Format {
    std::string extension;
    std::vector<std::string> seeds;
    // `path` is "a_0.<extension>", in the data folder. The reader of jointed models needs the number.
    std::function<void(const std::string& path)> read;
};
using Prepare = std::function<std::vector<Format>(TempClientFolder& folder)>;

int Fuzz(const Prepare& prepare, int argc, char** argv);
