// What a recording keeps of the open windows, and how a playback opens them again.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

std::vector<std::uint8_t> GetReplayWindowChunks();
std::vector<std::uint8_t> GetReplaySettingsChunks();
std::vector<std::uint8_t> GetReplayEmptyChunks();
// Each gives the position after its list, or -1 when the bytes hold no such list.
int ReadReplayWindowChunks(std::span<const std::uint8_t> bytes);
int ReadReplaySettingsChunks(std::span<const std::uint8_t> bytes);
