// Saves the open windows in a recording, and opens them again when the recording is played.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

std::vector<std::uint8_t> GetReplayWindowChunks();
std::vector<std::uint8_t> GetReplaySettingsChunks();
// Returns a list without records, for a part of the recording that is always empty.
std::vector<std::uint8_t> GetReplayEmptyChunks();
// These read a list that one of the functions above has made. They return the byte offset after the list, or
// -1 if `bytes` doesn't begin with such a list.
int ReadReplayWindowChunks(std::span<const std::uint8_t> bytes);
int ReadReplaySettingsChunks(std::span<const std::uint8_t> bytes);
