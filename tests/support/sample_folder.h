// The sample game, and a copy of it in a folder of a test's own. It was made together with the tests: making
// it anew takes a while with the sanitizers.
#pragma once

#include <string>

std::string GetSampleFolder();
void CopySampleGame(const std::string& folder);
