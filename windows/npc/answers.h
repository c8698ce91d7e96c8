// Shared by the windows of a dialogue with an NPC.
#pragma once

#include <cstdint>

extern std::uint32_t g_lastNpcAnswerTime;  // When the player last answered, in milliseconds.

// Call this before sending an answer. Returns false if the player has answered less than 0.3 seconds ago.
// Then this click was still meant for the previous page or question.
bool AllowAnswerToNpc();
