#include "windows/npc/answers.h"

#include "session/neighbours.h"

std::uint32_t g_lastNpcAnswerTime = 0;

bool TakeNpcAnswer() {
    constexpr std::uint32_t kPause = 300;
    const std::uint32_t now = GetSessionGame().Now();
    // Who watches a recording again comes to the very moment of the last answer.
    if (now != g_lastNpcAnswerTime && now - g_lastNpcAnswerTime < kPause) return false;
    g_lastNpcAnswerTime = now;
    return true;
}
