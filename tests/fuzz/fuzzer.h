// Reads damaged files for some seconds. No reader may crash, hang, or allocate memory without a limit. A file
// that causes this is saved as "finding.<extension>". Copy it into the folder tests/fuzz/findings, and every
// later run begins with it.
//
//   PROGRAM SECONDS [SEED]
#pragma once

#include <cstdint>
#include <functional>
#include <random>
#include <span>
#include <string>
#include <vector>

#include "tests/support/client_folder.h"

struct Format {
    std::string extension;
    std::vector<std::string> seeds;
    // `path` is "a_0.<extension>", in the data folder. The reader of jointed models needs the number.
    std::function<void(const std::string& path)> read;
    // Every fifth file comes from this function, if there is one. Use it for files that random damage would
    // mostly make unreadable.
    std::function<std::string(std::mt19937& random)> make = nullptr;
};
using Prepare = std::function<std::vector<Format>(TempClientFolder& folder)>;

// Returns a random number, or one that is likely to break something, such as the largest one.
std::uint32_t MakeDangerousNumber(std::mt19937& random);
// Overwrites one to four places with such numbers. The size stays the same.
void DamageValues(std::span<std::uint8_t> bytes, std::mt19937& random);

int Fuzz(const Prepare& prepare, int argc, char** argv);
