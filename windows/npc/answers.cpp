#include "windows/npc/answers.h"

#include "session/higher_layers.h"

std::uint32_t g_lastNpcAnswerTime = 0;

bool AllowAnswerToNpc() {
    constexpr std::uint32_t kPause = 300;
    const std::uint32_t now = GetSessionGame().GetGameTime();
    // When a recording is played again, the clock starts from the beginning. So an answer can come at exactly
    // the time that is still stored from the first playback, and has to be accepted.
    if (now != g_lastNpcAnswerTime && now - g_lastNpcAnswerTime < kPause) return false;
    g_lastNpcAnswerTime = now;
    return true;
}
