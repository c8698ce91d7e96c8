// What the windows of a dialogue have in common.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "core/tagged_record.h"

extern std::uint32_t g_lastNpcAnswerTime;  // milliseconds

// False right after the last answer: a second click then was meant for what is gone by now.
bool TakeNpcAnswer();

// Texts in the state that a window has in a recording.
void AppendText(std::vector<std::uint8_t>& list, std::uint16_t tag, const std::string& text);
std::string TextOf(const TaggedRecord& record);
inline std::span<const std::uint8_t> StateOf(std::intptr_t bytes, std::intptr_t length) {
    return {reinterpret_cast<const std::uint8_t*>(bytes), static_cast<std::size_t>(length)};
}
