// Feeds readers with damaged files for some seconds: none of them may crash, hang or reserve memory without
// end. What does is written to "finding.<format>": with it in findings/, every later run begins there.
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
    std::function<void(const std::string& path)> read;  // "a.<extension>", below the data folder
};
using Prepare = std::function<std::vector<Format>(ClientFolder& folder)>;

int Fuzz(const Prepare& prepare, int argc, char** argv);
