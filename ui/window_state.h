// Some windows save only one text in a recording (`GetReplayData`), or only that they were open. These
// functions write and read the states of such windows. A state is a list of tagged records, and the first tag
// tells to which window it belongs.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

// For windows that take all their data from the session. The state only tells that the window was open.
std::vector<std::uint8_t> MakeEmptyState(std::uint16_t beginTag);
bool HasState(std::span<const std::uint8_t> state, std::uint16_t beginTag);

std::vector<std::uint8_t> MakeTextState(std::uint16_t beginTag, const std::string& text);
// Returns `nullopt` if `state` isn't a state with this tag.
std::optional<std::string> ReadTextState(std::span<const std::uint8_t> state, std::uint16_t beginTag);
