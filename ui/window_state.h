// What windows keep in a recording (`GetReplayData`) when it is little: that they were open, or one text.
// Such a state is a list of tagged records, which each window begins with a tag of its own.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

std::vector<std::uint8_t> MakeEmptyState(std::uint16_t beginTag);  // all else stands in the session
bool HasState(std::span<const std::uint8_t> state, std::uint16_t beginTag);

std::vector<std::uint8_t> MakeTextState(std::uint16_t beginTag, const std::string& text);
// Nothing when the bytes are no such state.
std::optional<std::string> ReadTextState(std::span<const std::uint8_t> state, std::uint16_t beginTag);
