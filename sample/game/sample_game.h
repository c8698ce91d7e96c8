// Builds the sample game: a small client folder with everything that the game needs.
#pragma once

#include <string>

// Creates the folder if it is missing, and replaces the files of an earlier build. Returns false if a file
// can't be written.
bool BuildSampleGame(const std::string& folder);
