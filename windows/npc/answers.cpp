/*
 * Spaces out answers to NPCs: an accepted answer starts the pause, while a refused one leaves the
 * time unchanged.
 */
#include "windows/npc/answers.h"

#include "session/higher_layers.h"

std::uint32_t g_lastNpcAnswerTime = 0;

bool AllowAnswerToNpc() {
    constexpr std::uint32_t kPause = 300;
    const std::uint32_t now = GetSessionGame().GetGameTime();
    if (now - g_lastNpcAnswerTime < kPause) return false;
    g_lastNpcAnswerTime = now;
    return true;
}
