#include "windows/npc/answers.h"

#include "session/higher_layers.h"

std::uint32_t g_lastNpcAnswerTime = 0;

bool AcceptNpcAnswer() {
    constexpr std::uint32_t kPause = 300;
    const std::uint32_t now = GetSessionGame().GetGameTime();
    // If a recording is played again, its answers have the same times as before. So an equal time is
    // accepted.
    if (now != g_lastNpcAnswerTime && now - g_lastNpcAnswerTime < kPause) return false;
    g_lastNpcAnswerTime = now;
    return true;
}
