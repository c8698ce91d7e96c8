// What the windows of a dialogue have in common.
#pragma once

#include <cstdint>

extern std::uint32_t g_lastNpcAnswerTime;  // milliseconds

// False right after the last answer: a second click then was meant for what is gone by now.
bool AcceptNpcAnswer();
