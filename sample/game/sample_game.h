// Builds the sample game: a small client folder, complete enough to log in and to make characters.
#pragma once

#include <string>

// Makes the folder where it is missing and replaces what an earlier build wrote there. False when it can't be
// written.
bool BuildSampleGame(const std::string& folder);
