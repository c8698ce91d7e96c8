#include "windows/npc/answers.h"

#include "session/higher_layers.h"

std::uint32_t g_lastNpcAnswerTime = 0;

bool AllowAnswerToNpc() {
    constexpr std::uint32_t kPause = 300;
    const std::uint32_t now = GetSessionGame().GetGameTime();
    // Accept an answer at exactly the stored time. This happens when a recording is played twice: the clock
    // starts from the beginning, but the time of the last answer is still stored from the first playback.
    if (now != g_lastNpcAnswerTime && now - g_lastNpcAnswerTime < kPause) return false;
    g_lastNpcAnswerTime = now;
    return true;
}
