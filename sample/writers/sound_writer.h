#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Returns a WAV file with one channel. `rate` is the number of samples per second.
std::string WriteWave(const std::vector<std::int16_t>& samples, int rate);
