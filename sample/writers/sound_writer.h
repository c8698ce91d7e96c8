// Writes sounds.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A WAV file with one channel; `rate`: samples a second.
std::string WriteWave(const std::vector<std::int16_t>& samples, int rate);
