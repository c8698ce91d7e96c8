// The folder of the sample game, and a function that copies the game into another folder. The sample game is
// generated when the tests are built, because generating it with sanitizers takes long.
#pragma once

#include <string>

std::string GetSampleFolder();
void CopySampleGame(const std::string& folder);
